#pragma once

#include "dataMgr/dataMgr.h"
#include "vq/httpCmd.h"

#include <array>
#include <string>
#include <vector>

// What an entry of the mall sells: a product of the table `recharge`, or a pack that the server offers for a time.
struct GoldShopItem {
    std::int64_t sid = 0;
    std::string name, desc;
    double money = 0;                               // 1/100 dollar
    std::int64_t gold = 0;                          // a pack's diamonds ...
    std::vector<std::int64_t> propId, propNum;      // ... items, and how many of each
};

// The diamond mall, and the purchase of what is in it: the server permits, the channel takes the money, the server hears
// of it.
class GoldShopMgr : public DataMgr
{
public:
    enum News { LIST_CHANGED = 1, PAYMENT_STARTS };
    struct Entry {
        std::int64_t sid = 0;
        std::optional<GoldShopItem> info;           // none: the table doesn't know it
        std::int64_t endTime = forever;             // server time
        std::int64_t valid = 0;
    };
    static constexpr std::int64_t forever = -1;
    enum Group { ONCE_AND_LIMITED, DAILY, UNLIMITED };
    using Entries = std::array<std::vector<Entry>, 3>;

    void init() override { *this = {}; }
    void initData(const Record& reply) override;
    void heartbeat(std::int64_t dt) override;

    void buyItem(std::int64_t sid);
    void httpReqFinishBuyItem(std::int64_t sid);    // tells the server that a payment has finished
    void httpReqRequestData();                      // unless it is already asked for
    const Entries& getShopItem() const { return entries; }
    GoldShopItem getItemInfo(std::int64_t sid) const;   // in no list: an empty one

private:
    void read(const Record& mall);
    bool anyEnded() const;
    void askForPermission(std::int64_t sid);
    void pay(std::int64_t sid, const Record& permission) const;

    Entries entries;                                // each by sid
    vq::OneRequest fetching;
    std::int64_t fetchPause = 0;                    // seconds until ended entries may ask again
    bool buying = false;
    std::int64_t buyPause = 0;                      // seconds until the next purchase, from the server's answer on
};

template <> struct vq::ParamOf<MSG::GOLD_SHOP> : vq::Carries<GoldShopMgr::News> {};
