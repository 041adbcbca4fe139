/*
 * Gives TierMgr one offer, "consumeractivity", and a callback that sends CONSUPTION_ACTIVITY to
 * whoever listens.
 */
#pragma once

#include "dataMgr/activity/tierMgr.h"
#include "vq/msgCenter.h"

template <> struct vq::ParamOf<MSG::CONSUPTION_ACTIVITY> : vq::Carries<> {};

// Rewards for spending diamonds.
class ConsumptionManager : public TierMgr
{
public:
    ConsumptionManager() : TierMgr({Offer("consumeractivity")}, [] { vq::sendMsg<MSG::CONSUPTION_ACTIVITY>(); }) {}
};
