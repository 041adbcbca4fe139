/*
 * Holds the state of the logged-in player and drives the managers that own its parts. create()
 * builds them, init() empties them for a new login, and initData() fills them from the login
 * reply; from then on synData() brings in the server's changes and heartbeat() the time that
 * passed. Both go through the alliance, the countdowns and the managers in a fixed order. Any of
 * these may start a new login by init(), which raises generation, so the loops compare it and stop
 * when their login is over. Resource and item calls are just passed on to their managers.
 */
#include "player.h"

#include "config.h"
#include "dataMgr/activity/bossActivityMgr.h"
#include "dataMgr/activity/kingdomActivityMgr.h"
#include "dataMgr/activity/soloActivityMgr.h"
#include "dataMgr/activity/unionActivityMgr.h"
#include "dataMgr/battle/fortressMgr.h"
#include "dataMgr/bufManager/bufManager.h"
#include "dataMgr/bufManager/buildBufManager.h"
#include "dataMgr/bufManager/titleBufManager.h"
#include "dataMgr/buildingMgr.h"
#include "dataMgr/chatRoom.h"
#include "dataMgr/checkedPMTbl.h"
#include "dataMgr/consumptionManager.h"
#include "dataMgr/copyManager.h"
#include "dataMgr/dataMgrDemo.h"
#include "dataMgr/depositManager.h"
#include "dataMgr/discountManager.h"
#include "dataMgr/equipBag.h"
#include "dataMgr/friendMgr.h"
#include "dataMgr/functionSwitchMgr.h"
#include "dataMgr/gainManager.h"
#include "dataMgr/goldShopMgr.h"
#include "dataMgr/guide.h"
#include "dataMgr/hdbossMgr.h"
#include "dataMgr/hero.h"
#include "dataMgr/itemBag.h"
#include "dataMgr/itemShopMgr.h"
#include "dataMgr/mailCenter.h"
#include "dataMgr/mansionMgr/mansionMgr.h"
#include "dataMgr/mansionUpgradeGift.h"
#include "dataMgr/marchMgr.h"
#include "dataMgr/noviceGiftMgr.h"
#include "dataMgr/onlineGift.h"
#include "dataMgr/payStatus.h"
#include "dataMgr/postmanAndEnvoyMgr.h"
#include "dataMgr/pushConfigMgr.h"
#include "dataMgr/questManager.h"
#include "dataMgr/researchMgr.h"
#include "dataMgr/resourceMgr.h"
#include "dataMgr/sceneAnimMgr.h"
#include "dataMgr/serverMgr.h"
#include "dataMgr/signinMgr.h"
#include "dataMgr/soldierManager.h"
#include "dataMgr/stateMgr.h"
#include "dataMgr/takeInHeroMgr.h"
#include "dataMgr/trapManager.h"
#include "dataMgr/vipStatus.h"
#include "game.h"
#include "obj/alliance/alliance.h"
#include "obj/alliance/unionHttpHelper.h"
#include "obj/bookMark.h"
#include "obj/cdBox.h"
#include "playerData/helper.h"
#include "playerData/prisonMgr.h"
#include "playerData/quickly.h"
#include "vq/hints.h"
#include "vq/msgCenter.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>
#include <initializer_list>

Player player;

// These three are defined here because destroying or replacing the owned managers needs their
// complete types, which the includes above bring in.
Player::Player() = default;
Player::~Player() = default;
Player& Player::operator=(Player&&) = default;

// The field owns the manager, while managers holds a plain pointer to it. The order of the load()
// calls is therefore also the order in which init(), initData(), synData() and pass() reach the
// managers.
template <class Manager> void Player::load(std::unique_ptr<Manager>& field, const char* path)
{
    field = std::make_unique<Manager>();
    field->create();
    managers.push_back(field.get());
    debugPrint(fmt::format("----loadDataMgr : {}", path));
}

void Player::create()
{
    readLocalSettings();
    // Writes back at once what reading made up, so a device without a uid keeps the random one
    // from its first start.
    flushLocalSettings();
    // On a second create() the old pointers would outlive their managers, which load() replaces.
    managers.clear();
    // Not a DataMgr and so not in the list: init(), initData(), synData() and pass() call it by
    // hand, ahead of the managers.
    cdBox = std::make_unique<CdBox>();

    load(dataMgrDemo, "dataMgr/dataMgrDemo");
    load(serverMgr, "dataMgr/serverMgr");
    load(stateMgr, "dataMgr/stateMgr");
    load(guide, "dataMgr/guide");
    load(vipStatus, "dataMgr/vipStatus");
    load(resourceMgr, "dataMgr/resourceMgr");
    load(friendMgr, "dataMgr/friendMgr");
    load(chatRoom, "dataMgr/chatRoom");
    load(mailCenter, "dataMgr/mailCenter");
    load(buildingMgr, "dataMgr/buildingMgr");
    load(itemBag, "dataMgr/itemBag");
    load(equipBag, "dataMgr/equipBag");
    load(hero, "dataMgr/hero");
    load(researchMgr, "dataMgr/researchMgr");
    load(takeInHeroMgr, "dataMgr/takeInHeroMgr");
    load(trapManager, "dataMgr/trapManager");
    load(soldierManager, "dataMgr/soldierManager");
    load(questManager, "dataMgr/questManager");
    load(copyManager, "dataMgr/copyManager");
    load(goldShopMgr, "dataMgr/goldShopMgr");
    load(marchMgr, "dataMgr/marchMgr");
    load(bufManager, "dataMgr/bufManager/bufManager");
    load(buildBufManager, "dataMgr/bufManager/buildBufManager");
    load(titleBufManager, "dataMgr/bufManager/titleBufManager");
    load(fortressMgr, "dataMgr/battle/fortressMgr");
    load(soloActivityMgr, "dataMgr/activity/soloActivityMgr");
    load(unionActivityMgr, "dataMgr/activity/unionActivityMgr");
    load(kingdomActivityMgr, "dataMgr/activity/kingdomActivityMgr");
    load(checkedPMTbl, "dataMgr/checkedPMTbl");
    load(mansionUpgradeGift, "dataMgr/mansionUpgradeGift");
    load(onlineGift, "dataMgr/onlineGift");
    load(postmanAndEnvoyMgr, "dataMgr/postmanAndEnvoyMgr");
    load(signinMgr, "dataMgr/signinMgr");
    load(noviceGiftMgr, "dataMgr/noviceGiftMgr");
    load(bossActivityMgr, "dataMgr/activity/bossActivityMgr");
    load(mansionMgr, "dataMgr/mansionMgr/mansionMgr");
    load(pushConfigMgr, "dataMgr/pushConfigMgr");
    load(itemShopMgr, "dataMgr/itemShopMgr");
    load(sceneAnimMgr, "dataMgr/sceneAnimMgr");
    load(depositManager, "dataMgr/depositManager");
    load(consumptionManager, "dataMgr/consumptionManager");
    load(discountManager, "dataMgr/discountManager");
    load(gainManager, "dataMgr/gainManager");
    load(hdbossMgr, "dataMgr/hdbossMgr");
    load(functionSwitchMgr, "dataMgr/functionSwitchMgr");
    load(payStatus, "dataMgr/payStatus");

    helper = std::make_unique<Helper>();
    helper->init();
    unionHttpHelper = std::make_unique<UnionHttpHelper>();
    unionHttpHelper->init();
    quicklyMgr = std::make_unique<Quickly>();
    quicklyMgr->init();
}

void Player::init()
{
    // This makes a synData() or pass() that is still under way further up the stack stop at its
    // next check.
    ++generation;
    logined = false;
    loginKey.clear();
    alliance = engine::make<Alliance>();
    cdBox->init();
    for (DataMgr* manager : managers) manager->init();
    // No list at all means that it was not loaded yet, which differs from a loaded list without
    // entries.
    bookMarks.reset();
    prisonMgr.init();
}

// Moving in a fresh Player destroys the countdowns and the managers, so create() has to run again
// before init(), which uses them unchecked.
void Player::release()
{
    *this = Player();
}

void Player::initData(const Record& reply)
{
    data = {
        .systime = vq::num(reply, "systime"),
        .id = vq::num(reply, "id"),
        .exp = vq::num(reply, "exp"),
        .power = vq::num(reply, "power"),
        .title = vq::num(reply, "title"),
        .jihadL = vq::num(reply, "jihadL"),
        .support = vq::num(reply, "support"),
        .name = vq::text(reply, "name"),
        .lv = static_cast<int>(vq::num(reply, "lv")),
        .fristLeague = static_cast<int>(vq::num(reply, "fristLeague")),
        .monthcard = static_cast<int>(vq::num(reply, "monthcard")),
        .monthcardtime = vq::num(reply, "monthcardtime"),
        .monthGift = {vq::num(reply, "monthcardgold"), vq::num(reply, "monthcardobjid")},
    };
    // These two form the anchor of the clock: the server's time and the device's time at the same
    // moment. heartbeat() reckons from them.
    clockServerTime = data.systime;
    clockWallTime = game.wallClock();
    alliance->init(reply);
    alliance->firstRequestData();
    cdBox->initCD(reply);
    for (DataMgr* manager : managers) manager->initData(reply);
    // Set last, so that heartbeat() and synData() do nothing before every part has its login data.
    logined = true;
}

void Player::initActivityData(const Record& reply)
{
    // Only the managers of activities get this reply; the others keep what the login brought.
    for (DataMgr* manager : std::initializer_list<DataMgr*>{
             soloActivityMgr.get(), unionActivityMgr.get(), kingdomActivityMgr.get(), bossActivityMgr.get(),
             gainManager.get(), consumptionManager.get(), discountManager.get(), hdbossMgr.get(), depositManager.get()}) {
        manager->initData(reply);
    }
}

// Any of those who hear of it may end the login; the rest of the record belongs to nobody then.
void Player::synData(const Record& heart)
{
    if (!logined) return;
    const int mine = generation;
    // The clock goes first. A jump shortens the old countdowns in pass(), and only then does
    // cdBox->synData() put in the new times; the other way round the jump would be taken off the
    // fresh values.
    if (vq::has(heart, "systime")) synClock(vq::num(heart, "systime"));
    if (generation != mine) return;
    // The extra reference keeps this alliance alive during the call even if init() puts another in
    // its place.
    engine::Ref(alliance)->synNetInfo(heart);
    if (generation != mine) return;
    cdBox->synData(heart);
    for (DataMgr* manager : managers) {
        // Checked before each manager, the first included, which also covers the countdowns above.
        if (generation != mine) return;
        manager->syncData(heart);
    }
    if (generation != mine) return;
    if (vq::has(heart, "power")) setPower(vq::num(heart, "power"));
    if (vq::has(heart, "lv")) setLv(static_cast<int>(vq::num(heart, "lv")));
    if (vq::has(heart, "exp")) setExp(vq::num(heart, "exp"));
    if (vq::has(heart, "jihadL")) {
        data.jihadL = vq::num(heart, "jihadL");
        vq::sendMsg<MSG::COPY_NOTIFY>({.msgType = CopyNews::ENERGY});
    }
    dealHintFrameInfo(vq::at(heart, "notice"));
}

// Small differences are the way of the reply through the net.
void Player::synClock(std::int64_t serverTime)
{
    // Measured against the time of the last heartbeat and of either sign. If the timeout were 10,
    // a server time 8 seconds ahead would be ignored, while one 30 seconds ahead would move the
    // anchor and let 30 seconds pass at once.
    const std::int64_t difference = serverTime - data.systime;
    if (std::abs(difference) <= static_cast<std::int64_t>(config.server.timeout)) return;
    clockServerTime = serverTime;
    clockWallTime = game.wallClock();
    // Must be set before pass(), so that the listeners already read the new time and the next
    // heartbeat() does not count the jump again.
    data.systime = serverTime;
    pass(difference);
}

void Player::heartbeat()
{
    if (!logined) return;
    // Reckoned from the anchor instead of adding up steps, so late or uneven calls lose nothing:
    // with server time 1000 anchored at device time 50, a call at 57 gives 1007.
    const std::int64_t now = clockServerTime + game.wallClock() - clockWallTime;
    const std::int64_t dt = now - data.systime;
    data.systime = now;
    // Several calls within the same second pass no time.
    if (dt != 0) pass(dt);
}

void Player::pass(std::int64_t dt)
{
    const int mine = generation;
    // Holds a reference of its own, as in synData(), because an end of the login replaces the
    // alliance.
    engine::Ref(alliance)->heartBeat(dt);
    if (generation != mine) return;
    cdBox->heartbeat(dt);
    for (DataMgr* manager : managers) {
        if (generation != mine) return;
        manager->heartbeat(dt);
    }
    // Takes no dt and runs last, after the clock and the managers have moved on.
    if (generation == mine) prisonMgr.heartbeat();
}

// --- settings of this device

void Player::readLocalSettings()
{
    const auto& settings = *game.services.settings;
    // One made-up name serves as both uid and name, so a new device shows the same in both; the
    // numbers 12 and 345 give t12345.
    const std::string stranger = fmt::format("t{}{}", game.random(1, 999), game.random(1, 999));
    auto number = [&](const char* key, int otherwise) { return static_cast<int>(settings.number(key).value_or(otherwise)); };
    localSettings = {
        .uid = settings.text("uid").value_or(stranger),
        .name = settings.text("name").value_or(stranger),
        .param = settings.text("param").value_or("aaa"),
        .musicVolume = number("musicVol", 50),
        .effectVolume = number("effectVol", 50),
        .gatherGoldHint = number("gatherGoldHint", 0),
    };
    // Earlier versions kept the password among the settings; flushLocalSettings() moves it.
    const auto stored = game.services.credentials->load("pwd"), old = settings.text("pwd");
    localSettings.pwd = stored ? *stored : old.value_or(config.defaultPassword);
    knownPassword = !stored && old ? "" : localSettings.pwd;
}

void Player::flushLocalSettings()
{
    auto& settings = *game.services.settings;
    settings.set("uid", localSettings.uid);
    settings.set("name", localSettings.name);
    settings.set("param", localSettings.param);
    // Saves a password only if it differs from the one last read or saved, so that the frequent
    // case leaves the credentials alone.
    if (knownPassword != localSettings.pwd) {
        game.services.credentials->save("pwd", localSettings.pwd);
        knownPassword = localSettings.pwd;
    }
    settings.remove("pwd");
    settings.flush();
}

// Flushes with each change, so a setting survives even if the program ends without a further
// flushLocalSettings().
static void store(const char* key, int value)
{
    game.services.settings->set(key, std::int64_t{value});
    game.services.settings->flush();
}

void Player::setMusicVolume(int volume)
{
    // The assignment changes the value in memory and hands the same value on to be stored.
    store("musicVol", localSettings.musicVolume = volume);
}

void Player::setEffectVolume(int volume)
{
    store("effectVol", localSettings.effectVolume = volume);
}

void Player::setGatherGoldHint(int flag)
{
    store("gatherGoldHint", localSettings.gatherGoldHint = flag);
}

// --- identity

void Player::setLv(int lv)
{
    // Compared before the old level is overwritten. LV_CHANGED goes out even for an equal level,
    // HERO_LV_UP only for a rise: from 5 to 7 it is sent once, with 7.
    const bool higher = lv > data.lv;
    data.lv = lv;
    vq::sendMsg<MSG::LV_CHANGED>(lv);
    if (higher) vq::sendMsg<MSG::HERO_LV_UP>(lv);
}

void Player::setExp(std::int64_t exp)
{
    data.exp = exp;
    vq::sendMsg<MSG::EXP_CHANGED>(exp);
}

void Player::setPower(std::int64_t power)
{
    // Unlike level and experience, an unchanged power sends no message.
    if (power == data.power) return;
    data.power = power;
    vq::sendMsg<MSG::POWER_CHANGED>(power);
}

int Player::getNewGuyGuard() const
{
    return cdBox->getCD(CDTYPE::PEACE) > 0 ? 1 : 0;
}

std::optional<int> Player::getMonthGiftStatus() const
{
    // 0 stands for no running card. The end itself no longer counts: a card until 500 is over when
    // systime is 500.
    if (data.monthcardtime == 0 || data.monthcardtime <= data.systime) return 0;
    if (data.monthcard == 1) return 1;
    if (data.monthcard == 0) return 2;
    // A card that runs but has another state than 0 or 1 gives no value, which callers must tell
    // apart from status 0.
    return {};
}

int Player::getSoldierLevel(int type) const
{
    constexpr int tiers = 4;
    for (int tier = tiers; tier > 1; --tier) {
        // The army table has four levels in a row for each type, with types counted from 1: type
        // 2, tier 3 is level 4 * 1 + 3 = 7.
        const ArmyRow* row = game.data.army.atLevel(tiers * (type - 1) + tier);
        // Searching from the top, an unlock of -1 ends the search and the answer is tier 1; a
        // missing row is merely passed over.
        if (row && row->unlock == -1) break;
        if (row && researchMgr->isTechResearch(row->unlock)) return tier;
    }
    // Tier 1 is never looked up, so it is the answer when no higher tier is researched.
    return 1;
}

// --- resources and items

std::int64_t Player::getResource(const std::string& key) const { return resourceMgr->getResource(key); }
std::string Player::getResourceShow(const std::string& key) const { return resourceMgr->getResourceShow(key); }
void Player::setResource(const std::string& key, std::int64_t n) { resourceMgr->setResource(key, n); }
void Player::addResource(const std::string& key, std::int64_t n) { resourceMgr->addResource(key, n); }
void Player::expendResource(const std::string& key, std::int64_t n) { resourceMgr->expendResource(key, n); }
const std::map<std::int64_t, std::int64_t>& Player::getItemList() const { return itemBag->getItemList(); }
std::int64_t Player::getItemNum(std::int64_t sid) const { return itemBag->getItemNum(sid); }
void Player::setItemNum(std::int64_t sid, std::int64_t n) { itemBag->setItemNum(sid, n); }
void Player::addItem(std::int64_t sid, std::int64_t n) { itemBag->addItem(sid, n); }
void Player::expendItem(std::int64_t sid, std::int64_t n) { itemBag->expendItem(sid, n); }

// --- saved positions

void Player::parseBookMark(const Record& rows)
{
    // Replaces any former list. Even without rows there is a list afterwards, so addBookMark()
    // works from then on.
    bookMarks.emplace();
    for (const Record& row : rows) bookMarks->emplace_back(row);
}

void Player::addBookMark(const Record& row)
{
    // Before the list is loaded a new row is dropped, since a list with only this entry would pass
    // for the whole one.
    if (bookMarks) bookMarks->emplace_back(row);
}

void Player::editBookMark(int index, int type, const std::string& name)
{
    // The cast is allowed because this method is not const, so the entries of the list are not
    // const either.
    auto* bookmark = const_cast<BookMark*>(getBookMarkByIndex(index));
    if (!bookmark) return;
    bookmark->type = type;
    bookmark->name = name;
    // The pointer leads into bookMarks, so listeners must not keep it beyond a change of the list.
    vq::sendMsg<MSG::BIGMAP_BOOKMARK>({BookmarkNews::EDITED, index, bookmark});
}

void Player::deleteBookMark(int index)
{
    if (!getBookMarkByIndex(index)) return;
    std::erase_if(*bookMarks, [=](const BookMark& each) { return each.index == index; });
    // Sent after the removal, so a listener that reads the list no longer finds the entry; only
    // the index is left to name it.
    vq::sendMsg<MSG::BIGMAP_BOOKMARK>({BookmarkNews::DELETED, index});
}

const BookMark* Player::getBookMarkByIndex(int index) const
{
    if (!bookMarks) return nullptr;
    const auto found = std::ranges::find(*bookMarks, index, &BookMark::index);
    return found == bookMarks->end() ? nullptr : &*found;
}

// The end of a construction or research comes as numbers; its hint wants the name.
void Player::dealHintFrameInfo(const Record& rows)
{
    constexpr std::int64_t countdownEnded = 6, researchEnded = 13;
    for (const Record& row : rows) {
        // Rows with another hint number are shown as they came, apart from empty ones and those
        // that are no arrays.
        if (vq::num(row, 0) != countdownEnded) {
            if (row.is_array() && !row.empty()) vq::showMsgRow(row);
            continue;
        }
        auto show = [&](std::int64_t hint, const std::string& name) {
            // The name takes the place of kind and sid: [6, a, b, 1, 1002, c] becomes [6, a, b,
            // name of building 1002, c]. A research gets the same shape with hint 13 in front.
            vq::showMsgRow({hint, vq::at(row, 1), vq::at(row, 2), name, vq::at(row, 5)});
        };
        const std::int64_t kind = vq::num(row, 3), sid = vq::num(row, 4);
        if (kind == CDTYPE::BUILD) {
            // A sid that is not in the table shows no hint, and neither does a countdown of
            // another kind.
            if (const BuildingRow* building = game.data.building.bySid(sid)) show(countdownEnded, building->name);
        } else if (kind == CDTYPE::RESEARCH) {
            if (const ResearchRow* research = game.data.research.bySid(sid)) show(researchEnded, research->name);
        }
    }
}

void Player::clockEnd(const std::string& name, std::clock_t begin, double warn)
{
    if (config.debug < 1) return;
    // begin must be an earlier std::clock() value. By the C standard this counts processor time,
    // so time spent waiting may not show up in the cost.
    const double seconds = static_cast<double>(std::clock() - begin) / CLOCKS_PER_SEC;
    debugPrint(fmt::format("=================={} time cost:{:f}", name, seconds));
    if (seconds > warn) debugPrint("===================time cost too much!!!");
}
