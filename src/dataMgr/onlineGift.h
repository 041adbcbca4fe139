#pragma once

#include "dataMgr/dataMgr.h"

// The gifts for staying online: one item after the other, each ready once its countdown has run out.
class OnlineGift : public DataMgr
{
public:
    void init() override { itemSid = cd = 0; }
    void initData(const Record& reply) override { read(vq::at(reply, "onlineGift")); }
    void heartbeat(std::int64_t dt) override;

    std::int64_t getItemSid() const { return itemSid; }        // 0: no gift is left
    std::int64_t getCD() const { return cd; }                   // seconds until it may be opened
    bool ready() const { return itemSid > 0 && cd == 0; }
    void initByData(const Record& next);                        // [item, seconds]: the one before was opened

private:
    void read(const Record& gift);
    std::int64_t itemSid = 0, cd = 0;
};

template <> struct vq::ParamOf<MSG::ONLINE_GIFT> : vq::Carries<> {};
