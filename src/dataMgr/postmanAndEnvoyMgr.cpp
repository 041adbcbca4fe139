#include "dataMgr/postmanAndEnvoyMgr.h"

bool ReminderLamp::first(std::int64_t count)
{
    if (!clicked) known = count;
    lit = !clicked && count > 0;
    return lit;
}

bool ReminderLamp::changed(std::int64_t count)
{
    if (count > known) {
        clicked = false;
        lit = true;
    } else {
        known = count;
        if (fading == WITH_NEWS) lit = false;
    }
    return lit;
}

void ReminderLamp::seen(std::int64_t count)
{
    clicked = true;
    known = count;
    lit = false;
}
