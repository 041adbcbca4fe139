#pragma once

#include "dataMgr/dataMgr.h"

// The campaign.
class CopyManager : public DataMgr
{
};

enum class CopyNews { ENERGY = 6 };
template <> struct vq::ParamOf<MSG::COPY_NOTIFY> : vq::Carries<CopyNews> {};
