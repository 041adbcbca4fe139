#pragma once

#include "dataMgr/dataMgr.h"

#include <array>

// The four mail boxes: so far what is unread in them.
class MailCenter : public DataMgr
{
public:
    void init() override { unread = {}; }
    void initData(const Record& reply) override { read(reply); }
    void syncData(const Record& heart) override;
    std::int64_t getAllUnreadMailNum() const;

private:
    void read(const Record& record);
    std::array<std::int64_t, 4> unread{};
};

struct MailNews {
    enum Type { TOTAL_CHANGED = 7 };
    Type type = TOTAL_CHANGED;
};
template <> struct vq::ParamOf<MSG::MAIL_CHANGED> : vq::Carries<MailNews> {};
