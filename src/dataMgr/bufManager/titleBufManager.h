#pragma once

#include "dataMgr/dataMgr.h"

// The bonuses of the king's title that the player holds.
class TitleBufManager : public DataMgr
{
public:
    void init() override;
    void initData(const Record& reply) override;
    void syncData(const Record& heart) override;

    std::int64_t getAttrAddn(std::int64_t id) const;

private:
    std::int64_t title = 0;         // 0: none
};

template <> struct vq::ParamOf<MSG::TITLE_INFO> : vq::Carries<> {};
