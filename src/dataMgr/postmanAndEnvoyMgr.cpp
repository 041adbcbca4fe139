/*
 * Lights reminder lamps by comparing a live count with the last known one. Messages about mail and
 * the alliance lead to changed(), which may light or darken a lamp, while seen() puts it out and
 * remembers the count.
 */
#include "dataMgr/postmanAndEnvoyMgr.h"

#include "dataMgr/checkedPMTbl.h"
#include "dataMgr/mailCenter.h"
#include "obj/alliance/alliance.h"
#include "player.h"

void ReminderLamp::opens()
{
    if (!clicked) known = count();
    lit = !clicked && known > 0;
}

void ReminderLamp::changed()
{
    const std::int64_t now = count();
    // known stays behind here: with 3 known and 5 counted, grown() remains true until opens() or
    // seen() catches up, or the count falls back.
    if (now > known) {
        clicked = false;
        lit = true;
        return;
    }
    if (fading == WITH_NEWS) lit = false;
    else if (now < known) clicked = false;          // the next scene tells of what is left
    known = now;
}

void ReminderLamp::seen()
{
    clicked = true;
    known = count();
    lit = false;
    vq::sendMsg<MSG::PM_CHECK_CHANGE>();
}

static std::int64_t allianceWars()
{
    // Without an alliance the count is 0, whatever its home page info still holds.
    const Alliance& alliance = *player.getAlliance();
    return alliance.getUnionID() != 0 ? alliance.getUnionHomePageInfo().unionWar : 0;
}

PostmanAndEnvoyMgr::PostmanAndEnvoyMgr()
    : mail(ReminderLamp::WITH_NEWS, [] { return player.mailCenter->getAllUnreadMailNum(); }),
      unionWar(ReminderLamp::WHEN_SEEN, allianceWars)
{
}

void PostmanAndEnvoyMgr::create()
{
    listen<MSG::MAIL_CHANGED>([this](const MailNews& news) {
        if (news.type == MailNews::TOTAL) mail.changed();
    });
    listen<MSG::UNION_DATA_PREPARED>([this](int kind) {
        if (kind == dirtyType::VARIABLENUM) unionWar.changed();
    });
    listen<MSG::UNION_NOTIFY>([this](const UnionNews& news) {
        if (news.type == UnionNews::LEFT) unionWar.reset();
    });
}

void PostmanAndEnvoyMgr::init()
{
    mail.reset();
    unionWar.reset();
}
