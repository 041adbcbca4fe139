#include "vq/dialogs.h"

namespace vq {

DialogReceivers dialogReceivers;

}  // namespace vq
