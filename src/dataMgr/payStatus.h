#pragma once

#include "dataMgr/dataMgr.h"

#include <optional>

// Which first-purchase offers are used up: one bit each.
class PayStatus : public DataMgr
{
public:
    void init() override { status.reset(); }
    void initData(const Record& reply) override { read(reply); }
    void syncData(const Record& heart) override { read(heart); }
    std::optional<std::int64_t> getStatus() const { return status; }    // none: the server has not said yet
    bool bought(int tagid) const
    {
        return tagid >= 0 && tagid < 63 && (status.value_or(0) >> tagid & 1);
    }

private:
    void read(const Record& record)
    {
        if (vq::has(record, "paystate")) status = vq::num(record, "paystate");
    }
    std::optional<std::int64_t> status;
};
