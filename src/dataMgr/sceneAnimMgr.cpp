/*
 * Adds up the time steps and, once they exceed 1800, flips and sends the flag.
 */
#include "dataMgr/sceneAnimMgr.h"

#include "vq/msgCenter.h"

void SceneAnimMgr::heartbeat(std::int64_t dt)
{
    constexpr std::int64_t period = 1800;
    elapsed += dt;
    if (elapsed <= period) return;
    elapsed = 0;
    flag = 1 - flag;
    vq::sendMsg<MSG::SCENE_ANIM_CHANGE>(flag);
}
