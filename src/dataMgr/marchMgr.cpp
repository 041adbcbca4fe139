#include "dataMgr/marchMgr.h"

#include "vq/httpCmd.h"
#include "vq/msgCenter.h"

void MarchMgr::init()
{
    armyNum = viewNum = 0;
    conflict = requesting = false;
}

void MarchMgr::syncData(const Record& heart)
{
    if (read(heart)) requestList();
}

bool MarchMgr::read(const Record& record)
{
    const bool counted = vq::has(record, "armyNum") || vq::has(record, "viewNum");
    armyNum = vq::num(record, "armyNum", armyNum);
    viewNum = vq::num(record, "viewNum", viewNum);
    if (vq::has(record, "army")) rebuild(vq::at(record, "army"));
    if (counted) vq::sendMsg<MSG::MARCH_ARMY_NUM_CHANGE>();
    return counted;
}

void MarchMgr::rebuild(const Record& army)
{
    constexpr int rebuilt = 1;
    armyNum = static_cast<std::int64_t>(vq::at(army, 0).size());
    viewNum = static_cast<std::int64_t>(vq::at(army, 1).size());
    conflict = !vq::at(army, 2).empty();
    vq::sendMsg<MSG::MARCH_MANAGER>({rebuilt, 0});
    vq::sendMsg<MSG::MARCH_ARMY_NUM_CHANGE>();
}

void MarchMgr::requestList()
{
    if (std::exchange(requesting, true)) return;
    vq::sendOperation(5, 8, Record::object(), [this](const Record& reply) {
        requesting = false;
        if (vq::num(reply, "result", -1) == 0) rebuild(vq::at(reply, "army"));
    });
}

void MarchMgr::moved(const Record& reply)
{
    if (vq::has(reply, "army")) vq::sendMsg<MSG::MAP_ARMY_ATTACK>({vq::at(reply, "army")});
    requestList();
}
