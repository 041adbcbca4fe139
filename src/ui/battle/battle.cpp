#include "ui/battle/battle.h"

UI_battle::UI_battle(std::int64_t, const Record&, EndCallback) {}
