#pragma once

#include "dataMgr/dataMgr.h"

#include <string>
#include <vector>

// An entry of the diamond shop: a product of the table `recharge`, or a pack that the server offers for a time.
struct GoldShopItem {
    std::int64_t sid = 0;
    std::string name, desc;
    double money = 0;
    std::int64_t endTime = 0;                       // of a pack, in server time; 0: always on sale
};

// What the channel sells.
class GoldShopMgr : public DataMgr
{
public:
    void init() override;
    void initData(const Record& reply) override;
    void heartbeat(std::int64_t dt) override;

    void httpReqFinishBuyItem(std::int64_t sid);    // tells the server that a payment has finished
    void httpReqRequestData();                      // unless it is already asked for
    GoldShopItem getItemInfo(std::int64_t sid) const;   // in no list: an empty one

private:
    std::vector<GoldShopItem> packs;
    bool requesting = false;
};
