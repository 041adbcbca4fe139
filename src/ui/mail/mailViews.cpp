/*
 * Picks the function that lays out a mail from a table keyed by the mail's type, and falls back to
 * the bare content for a type not listed.
 */
#include "ui/mail/mailViews.h"

#include <map>

void showMail(MailPage& page)
{
    // Some types share a view, which then looks at page.mail.type itself; a type added here must
    // also be known to that view.
    static const std::map<int, void (*)(MailPage&)> views{
        {NOTICE, letter}, {LETTER, letter}, {GATHERING, gatherReport}, {BATTLE, battleReport}, {SCOUTING, scoutReport},
        {OCCUPATION, occupyReport}, {FORGING, equipmentMade}, {BOSS_ATTACK, bossReport}, {BEING_SCOUTED, scoutedNotice},
        {WAR_ALARM, warAlarm}, {DONATION, donation}, {EVENT_POINTS, eventReward}, {EVENT_RANK, eventReward},
        {THRONE_WON, throneMail}, {THRONE_LOST, throneMail}, {TITLE_GRANTED, throneMail}, {TITLE_TAKEN, throneMail},
        {GAME_TEAM, gameTeamLetter}, {UNION_POINTS, eventReward}, {UNION_RANK, eventReward}, {RETREAT, retreatReport}};
    const auto view = views.find(page.mail.type);
    if (view != views.end()) view->second(page);
    else page.text(page.mail.content);
}
