#include "dataMgr/mailCenter.h"

#include "vq/msgCenter.h"

#include <numeric>

void MailCenter::read(const Record& record)
{
    const Record& counts = vq::at(record, "not_Read");
    for (std::size_t box = 0; box < unread.size() && box < counts.size(); ++box) unread[box] = vq::num(counts, box);
}

void MailCenter::syncData(const Record& heart)
{
    const auto before = getAllUnreadMailNum();
    read(heart);
    if (getAllUnreadMailNum() != before) vq::sendMsg<MSG::MAIL_CHANGED>({.type = MailNews::TOTAL_CHANGED});
}

std::int64_t MailCenter::getAllUnreadMailNum() const
{
    return std::accumulate(unread.begin(), unread.end(), std::int64_t{0});
}
