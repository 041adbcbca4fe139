#include "ui/campaign/copyMainNew.h"

UI_copyMainNew::UI_copyMainNew()
{
    openPlain("copyMainNew.json");
}
