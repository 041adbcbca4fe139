#pragma once

#include "dataMgr/dataMgr.h"

// One reminder lamp: lit while there is more than the player has seen.
class ReminderLamp
{
public:
    enum Fading { WITH_NEWS, WHEN_SEEN };           // goes out at news that brings no more, or only when looked at
    explicit ReminderLamp(Fading fading) : fading(fading) {}
    bool first(std::int64_t count);                 // when a scene opens; answers whether it is lit
    bool changed(std::int64_t count);               // after news
    void seen(std::int64_t count);                  // the player opened what it reminds of

private:
    Fading fading;
    std::int64_t known = 0;
    bool clicked = false;                           // opened since the count last grew
    bool lit = false;
};

// The lamps of the mail and alliance-war buttons.
class PostmanAndEnvoyMgr : public DataMgr
{
public:
    void init() override
    {
        mail = ReminderLamp(ReminderLamp::WITH_NEWS);
        unionWar = ReminderLamp(ReminderLamp::WHEN_SEEN);
    }
    ReminderLamp mail{ReminderLamp::WITH_NEWS}, unionWar{ReminderLamp::WHEN_SEEN};
};
