#include "dataMgr/goldShopMgr.h"

#include "game.h"
#include "player.h"
#include "vq/httpCmd.h"
#include "vq/msgCenter.h"

void GoldShopMgr::init()
{
    packs.clear();
    requesting = false;
}

void GoldShopMgr::initData(const Record&)
{
    httpReqRequestData();
}

void GoldShopMgr::heartbeat(std::int64_t)
{
    const auto ended = [now = player.getServerTime()](const GoldShopItem& pack) { return pack.endTime > 0 && pack.endTime <= now; };
    if (std::erase_if(packs, ended) > 0) httpReqRequestData();
}

void GoldShopMgr::httpReqFinishBuyItem(std::int64_t sid)
{
    vq::sendOperation(27, 3, {{"sid", sid}}, [this](const Record& reply) {
        if (vq::num(reply, "result", -1) == 0) httpReqRequestData();
    });
}

void GoldShopMgr::httpReqRequestData()
{
    if (std::exchange(requesting, true)) return;
    vq::sendOperation(27, 1, Record::object(), [this](const Record& reply) {
        constexpr int listChanged = 1;
        requesting = false;
        if (vq::num(reply, "result", -1) != 0) return;
        packs.clear();
        for (const Record& pack : vq::at(reply, "mall"))
            packs.push_back({vq::num(pack, "sid"), vq::text(pack, "name"), vq::text(pack, "desc"), vq::real(pack, "money"),
                             vq::num(pack, "showTime")});
        vq::sendMsg<MSG::GOLD_SHOP>({listChanged, 0});
    });
}

GoldShopItem GoldShopMgr::getItemInfo(std::int64_t sid) const
{
    for (const GoldShopItem& pack : packs)
        if (pack.sid == sid) return pack;
    const RechargeRow* row = game.data.recharge.find([&](const RechargeRow& r) { return r.sid == sid; });
    return row ? GoldShopItem{row->sid, row->name, row->desc, static_cast<double>(row->money) / 100, 0} : GoldShopItem{};
}
