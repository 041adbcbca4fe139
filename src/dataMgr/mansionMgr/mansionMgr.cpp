/*
 * Works out the advisers' lamps from the state of other managers whenever they are asked for.
 * create subscribes to the messages that can change them, and each of these sends the prime
 * minister's lamp again as MAIN_MENU_MANSION_LIGHT, whether it has changed or not.
 */
#include "dataMgr/mansionMgr/mansionMgr.h"

#include "dataMgr/battle/fortressMgr.h"
#include "dataMgr/checkedPMTbl.h"
#include "dataMgr/copyManager.h"
#include "dataMgr/hero.h"
#include "dataMgr/mailCenter.h"
#include "dataMgr/mansionUpgradeGift.h"
#include "dataMgr/marchMgr.h"
#include "dataMgr/noviceGiftMgr.h"
#include "dataMgr/onlineGift.h"
#include "dataMgr/questManager.h"
#include "dataMgr/signinMgr.h"
#include "dataMgr/soldierManager.h"
#include "dataMgr/takeInHeroMgr.h"
#include "dataMgr/trapManager.h"
#include "dataMgr/vipStatus.h"
#include "obj/alliance/alliance.h"
#include "obj/cdBox.h"
#include "player.h"

int MansionMgr::PrimeMinisterMgr::status(Reminder::Group group) const
{
    int lit = 0, number = 0;
    for (const Reminder& reminder : reminders) {
        // Counted before the group is checked, since checkedPMTbl goes by the place in the whole
        // list, from 1. The third reminder is asked for as 3 even if it is the first of its group.
        ++number;
        if (reminder.group == group && player.checkedPMTbl->isOn(number) && reminder.state().priority == ReminderState::NOW) ++lit;
    }
    return lit;
}

bool MansionMgr::PrimeMinisterMgr::isLight() const
{
    using enum Reminder::Group;
    for (const Reminder::Group group : {AFFAIRS, ARMY, MISSIONS, CAMPAIGN, KINGDOM})
        if (status(group) > 0) return true;
    return false;
}

bool MansionMgr::GeneraMgr::isLight() const
{
    return player.hero->getSkillPoint() > 0;
}

void MansionMgr::create()
{
    // A reminder that depends on a message not listed here would keep its old lamp on screen until
    // one of these happens to arrive.
    follow<MSG::ONLINE_GIFT, MSG::UNION_DATA_PREPARED, MSG::UNION_RECEIVE_GIFT, MSG::UPGRADEGIFT_GET, MSG::VIP, MSG::SIGN_IN,
           MSG::NOVICE_GIFT, MSG::CD_STARTED, MSG::CD_FINISHED, MSG::MISSION_DAILY_START, MSG::MISSION_DAILY_COMPLETE,
           MSG::MISSION_DAILY_COLLECTED, MSG::MISSION_DAILY_REFRESH, MSG::MISSION_DAILY_QUICKFINISH, MSG::PM_CHECK_CHANGE,
           MSG::MARCH_MANAGER, MSG::MARCH_ARMY_NUM_CHANGE, MSG::KING_BATTLE, MSG::COPY_NOTIFY, MSG::UNION_HELP_INFO_CHANGE,
           MSG::HOSPITAL_HEAL_FINISH, MSG::FAMOUS_HERO_NUM_CHANGE, MSG::SKILL_CHANGED, MSG::LV_CHANGED, MSG::HERO_INFO_CHANGE,
           MSG::MAIL_CHANGED, MSG::UNION_JOIN_SUCCESS, MSG::UNION_NOTIFY, MSG::SOLDIER_NUM_CHANGE, MSG::TRAP_MESSAGE>();
}

// Registers one listener for each id. The lamp is worked out when the message arrives, not when
// the listener is added.
template <MSG... ids> void MansionMgr::follow()
{
    (listen<ids>([this] { vq::sendMsg<MSG::MAIN_MENU_MANSION_LIGHT>(isLight()); }), ...);
}
