#pragma once

#include "dataMgr/dataMgr.h"

// The city's weather: clear and rainy by turns of half an hour of play. A logout does not change it.
class SceneAnimMgr : public DataMgr
{
public:
    void heartbeat(std::int64_t dt) override;
    int getFlag() const { return flag; }            // 0 rain, 1 clear

private:
    std::int64_t elapsed = 0;
    int flag = 1;
};

template <> struct vq::ParamOf<MSG::SCENE_ANIM_CHANGE> : vq::Carries<int> {};      // the new flag
