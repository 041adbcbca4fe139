/*
 * Takes the number of heroes from "heroS"; a heartbeat that has it also sends
 * FAMOUS_HERO_NUM_CHANGE.
 */
#include "dataMgr/takeInHeroMgr.h"

#include "vq/msgCenter.h"

void TakeInHeroMgr::init()
{
    hasHeroNum = 0;
}

void TakeInHeroMgr::initData(const Record& reply)
{
    // Without the key the old number stays.
    hasHeroNum = vq::num(reply, "heroS", hasHeroNum);
}

void TakeInHeroMgr::syncData(const Record& heart)
{
    if (!vq::has(heart, "heroS")) return;
    initData(heart);
    vq::sendMsg<MSG::FAMOUS_HERO_NUM_CHANGE>(hasHeroNum);
}
