#pragma once

#include "dataMgr/dataMgr.h"

// The gifts for raising the mansion.
class MansionUpgradeGift : public DataMgr
{
};

template <> struct vq::ParamOf<MSG::UPGRADEGIFT_GET> : vq::Carries<> {};
