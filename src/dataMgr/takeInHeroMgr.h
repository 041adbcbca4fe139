/*
 * Declares the holder of a single count, which the server's records set, and two messages, of
 * which FAMOUS_HERO_NUM_CHANGE carries a number and FAMOUS_HERO_LIST_UPDATE carries nothing.
 */
#pragma once

#include "dataMgr/dataMgr.h"

// Other players' heroes in the player's prison.
class TakeInHeroMgr : public DataMgr
{
public:
    void init() override;
    void initData(const Record& reply) override;
    void syncData(const Record& heart) override;

    std::int64_t getHeroNum() const { return hasHeroNum; }

private:
    std::int64_t hasHeroNum = 0;
};

template <> struct vq::ParamOf<MSG::FAMOUS_HERO_LIST_UPDATE> : vq::Carries<> {};
template <> struct vq::ParamOf<MSG::FAMOUS_HERO_NUM_CHANGE> : vq::Carries<std::int64_t> {};
