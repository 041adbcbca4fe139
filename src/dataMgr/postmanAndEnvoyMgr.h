#pragma once

#include "dataMgr/dataMgr.h"

// One reminder lamp: lit while there is more than the player has seen.
class ReminderLamp
{
public:
    void reset() { *this = {}; }
    bool first(std::int64_t count);                 // when a scene opens
    bool changed(std::int64_t count);               // after news
    void seen(std::int64_t count);                  // the player opened what it reminds of

private:
    std::int64_t known = 0;
    bool clicked = false;                           // opened since the count last grew
};

// The lamps of the mail and alliance-war buttons.
class PostmanAndEnvoyMgr : public DataMgr
{
public:
    void init() override
    {
        mail.reset();
        unionWar.reset();
    }
    ReminderLamp mail, unionWar;
};
