#pragma once

#include "dataMgr/dataMgr.h"
#include "vq/msgCenter.h"

// One reminder lamp: lit while there is more than the player has seen.
class ReminderLamp
{
public:
    enum Fading { WITH_NEWS, WHEN_SEEN };           // goes out at news that brings no more, or only when looked at
    using Count = std::int64_t (*)();
    ReminderLamp(Fading fading, Count count) : fading(fading), count(count) {}

    bool isLit() const { return lit; }
    bool grown() const { return count() > known; }  // since it was last shown or seen
    void opens();                                   // a screen that has just opened shows it
    void changed();                                 // after news of the count
    void seen();                                    // the player opened what it reminds of
    void reset() { *this = {fading, count}; }

private:
    Fading fading;
    Count count;
    std::int64_t known = 0;
    bool clicked = false;                           // opened since there was something new
    bool lit = false;
};

// The lamps of the mail and alliance-war buttons, and of the mansion's scout and envoy.
class PostmanAndEnvoyMgr : public DataMgr, private vq::MsgHandler
{
public:
    PostmanAndEnvoyMgr();
    void create() override;
    void init() override;
    ReminderLamp mail, unionWar;
};
