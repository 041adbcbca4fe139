/*
 * A TierMgr over the single offer `payactivity`, whose callback sends DEPOSIT_ACTIVITY, a message
 * without data.
 */
#pragma once

#include "dataMgr/activity/tierMgr.h"
#include "vq/msgCenter.h"

template <> struct vq::ParamOf<MSG::DEPOSIT_ACTIVITY> : vq::Carries<> {};

// Rewards for buying diamonds.
class DepositManager : public TierMgr
{
public:
    DepositManager() : TierMgr({Offer("payactivity")}, [] { vq::sendMsg<MSG::DEPOSIT_ACTIVITY>(); }) {}
};
