#pragma once

#include "vq/record.h"

#include <cstdint>

// The heroes whom the player holds prisoner: how many, and whether one of them is being executed.
class PrisonMgr
{
public:
    void init() { heroNum = killCD = 0; }
    void getHero();                                     // asks for them; PRISON_MGR tells when they are here
    std::int64_t getHeroNum() const { return heroNum; }
    std::int64_t getKillCD() const { return killCD; }   // seconds left of the execution; 0: none

private:
    std::int64_t heroNum = 0, killCD = 0;
};
extern PrisonMgr prisonMgr;
