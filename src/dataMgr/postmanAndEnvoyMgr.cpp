#include "dataMgr/postmanAndEnvoyMgr.h"

bool ReminderLamp::first(std::int64_t count)
{
    if (clicked) return false;
    known = count;
    return count > 0;
}

bool ReminderLamp::changed(std::int64_t count)
{
    const bool more = count > known;
    if (more) clicked = false;
    else known = count;
    return more;
}

void ReminderLamp::seen(std::int64_t count)
{
    clicked = true;
    known = count;
}
