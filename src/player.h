#pragma once

#include "engine/object.h"
#include "vq/msg.h"
#include "vq/record.h"

#include <cstdint>
#include <ctime>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class DataMgr;
class Alliance;
class BossActivityMgr;
class BufManager;
class BuildBufManager;
class BuildingMgr;
class CdBox;
class ChatRoom;
class CheckedPMTbl;
class ConsumptionManager;
class CopyManager;
class DataMgrDemo;
class DepositManager;
class DiscountManager;
class EquipBag;
class FortressMgr;
class FriendMgr;
class FunctionSwitchMgr;
class GainManager;
class GoldShopMgr;
class Guide;
class HdbossMgr;
class Helper;
class Hero;
class ItemBag;
class ItemShopMgr;
class KingdomActivityMgr;
class MailCenter;
class MansionMgr;
class MansionUpgradeGift;
class MarchMgr;
class NoviceGiftMgr;
class OnlineGift;
class PayStatus;
class PostmanAndEnvoyMgr;
class PushConfigMgr;
class QuestManager;
class Quickly;
class ResearchMgr;
class ResourceMgr;
class SceneAnimMgr;
class ServerMgr;
class SigninMgr;
class SoldierManager;
class SoloActivityMgr;
class StateMgr;
class TakeInHeroMgr;
class TitleBufManager;
class TrapManager;
class UnionActivityMgr;
class UnionHttpHelper;
class VipStatus;
struct BookMark;

// What the client knows about the logged-in player: identity, server time, local settings, and the managers of his
// state, which it drives.
class Player
{
public:
    struct LocalSettings {
        std::string uid, pwd, name, param;      // of the development login
        int musicVolume = 50, effectVolume = 50;
        int gatherGoldHint = 0;                 // 1: never show the hint about gathering diamonds again
    };
    struct MonthGift {
        std::int64_t monthcardgold = 0;
        std::int64_t monthcardobjid = 0;        // item sid
    };

    Player();
    ~Player();
    Player& operator=(Player&&);

    // --- life
    void create();                              // once a start
    void init();                                // back to the logged-out state
    void initData(const Record& reply);         // a login
    void initActivityData(const Record& reply); // the events that follow a login
    void synData(const Record& heart);          // what changed since the last reply
    void heartbeat();                           // moves the server clock
    void release();                             // for the end of the process or of a test
    bool isLogined() const { return logined; }

    // --- settings of this device
    LocalSettings& getLocalSettings() { return localSettings; }
    void flushLocalSettings();
    int getMusicVol() const { return localSettings.musicVolume; }
    int getEffectVol() const { return localSettings.effectVolume; }
    void setMusicVolume(int volume);            // 0 to 100
    void setEffectVolume(int volume);
    int getGatherGoldHint() const { return localSettings.gatherGoldHint; }
    void setGatherGoldHint(int flag);
    const std::string& v_q_key() const { return loginKey; }     // goes with every request; empty: not logged in
    void set_v_q_key(std::string key) { loginKey = std::move(key); }

    // --- identity. After a logout the last login's answers stay until the next one.
    std::int64_t getServerTime() const { return data.systime; }
    std::int64_t getID() const { return data.id; }
    const std::string& getName() const { return data.name; }
    void setName(std::string name) { data.name = std::move(name); }
    int getLv() const { return data.lv; }
    void setLv(int lv);
    std::int64_t getExp() const { return data.exp; }
    void setExp(std::int64_t exp);
    std::int64_t getPower() const { return data.power; }
    void setPower(std::int64_t power);
    std::int64_t getTitle() const { return data.title; }        // sid of the king's title, 0 none
    std::int64_t getEnerge() const { return data.jihadL; }
    int getFristLeague() const { return data.fristLeague; }     // 0 until he first joins an alliance
    void clearFristLeague() { data.fristLeague = 1; }
    std::int64_t getSupportNum() const { return data.support; }
    int getNewGuyGuard() const;                                 // 1 under a peace shield
    std::optional<int> getMonthGiftStatus() const;              // 0 no month card, 1 taken today, 2 ready
    std::int64_t getMothGiftEndTime() const { return data.monthcardtime; }
    void obtainedMonthGift() { data.monthcard = 1; }
    MonthGift getMonthGift() const { return data.monthGift; }
    int getSoldierLevel(int type) const;                        // highest unlocked tier, 1 to 4

    // --- resources ("gold", "silver", ...) and items
    std::int64_t getResource(const std::string& key) const;
    std::string getResourceShow(const std::string& key) const;
    void setResource(const std::string& key, std::int64_t n);
    void addResource(const std::string& key, std::int64_t n);
    void expendResource(const std::string& key, std::int64_t n);
    const std::map<std::int64_t, std::int64_t>& getItemList() const;
    std::int64_t getItemNum(std::int64_t sid) const;
    void setItemNum(std::int64_t sid, std::int64_t n);
    void addItem(std::int64_t sid, std::int64_t n);
    void expendItem(std::int64_t sid, std::int64_t n);

    // --- alliance
    Alliance* getAlliance() const { return alliance; }          // a new one after every logout
    MarchMgr* getMarchMgr() const { return marchMgr.get(); }
    UnionHttpHelper* getUnionHttpHelper() const { return unionHttpHelper.get(); }

    // --- saved positions of the kingdom map; nothing before they were loaded
    const std::vector<BookMark>* getBookMark() const { return bookMarks ? &*bookMarks : nullptr; }
    void parseBookMark(const Record& rows);
    void addBookMark(const Record& row);
    void editBookMark(int index, int type, const std::string& name);
    void deleteBookMark(int index);
    const BookMark* getBookMarkByIndex(int index) const;

    void dealHintFrameInfo(const Record& rows);                 // shows the server's notices
    // Debug log: processor time since `begin`, with a warning when it took longer than `warn` seconds.
    static void clockEnd(const std::string& name, std::clock_t begin, double warn);

    std::unique_ptr<CdBox> cdBox;
    std::unique_ptr<Helper> helper;
    std::unique_ptr<UnionHttpHelper> unionHttpHelper;
    std::unique_ptr<Quickly> quicklyMgr;

    // The managers, in the order in which they hear of everything.
    std::unique_ptr<DataMgrDemo> dataMgrDemo;
    std::unique_ptr<ServerMgr> serverMgr;
    std::unique_ptr<StateMgr> stateMgr;
    std::unique_ptr<Guide> guide;
    std::unique_ptr<VipStatus> vipStatus;
    std::unique_ptr<ResourceMgr> resourceMgr;
    std::unique_ptr<FriendMgr> friendMgr;
    std::unique_ptr<ChatRoom> chatRoom;
    std::unique_ptr<MailCenter> mailCenter;
    std::unique_ptr<BuildingMgr> buildingMgr;
    std::unique_ptr<ItemBag> itemBag;
    std::unique_ptr<EquipBag> equipBag;
    std::unique_ptr<Hero> hero;
    std::unique_ptr<ResearchMgr> researchMgr;
    std::unique_ptr<TakeInHeroMgr> takeInHeroMgr;
    std::unique_ptr<TrapManager> trapManager;
    std::unique_ptr<SoldierManager> soldierManager;
    std::unique_ptr<QuestManager> questManager;
    std::unique_ptr<CopyManager> copyManager;
    std::unique_ptr<GoldShopMgr> goldShopMgr;
    std::unique_ptr<MarchMgr> marchMgr;
    std::unique_ptr<BufManager> bufManager;
    std::unique_ptr<BuildBufManager> buildBufManager;
    std::unique_ptr<TitleBufManager> titleBufManager;
    std::unique_ptr<FortressMgr> fortressMgr;
    std::unique_ptr<SoloActivityMgr> soloActivityMgr;
    std::unique_ptr<UnionActivityMgr> unionActivityMgr;
    std::unique_ptr<KingdomActivityMgr> kingdomActivityMgr;
    std::unique_ptr<CheckedPMTbl> checkedPMTbl;
    std::unique_ptr<MansionUpgradeGift> mansionUpgradeGift;
    std::unique_ptr<OnlineGift> onlineGift;
    std::unique_ptr<PostmanAndEnvoyMgr> postmanAndEnvoyMgr;
    std::unique_ptr<SigninMgr> signinMgr;
    std::unique_ptr<NoviceGiftMgr> noviceGiftMgr;
    std::unique_ptr<BossActivityMgr> bossActivityMgr;
    std::unique_ptr<MansionMgr> mansionMgr;
    std::unique_ptr<PushConfigMgr> pushConfigMgr;
    std::unique_ptr<ItemShopMgr> itemShopMgr;
    std::unique_ptr<SceneAnimMgr> sceneAnimMgr;
    std::unique_ptr<DepositManager> depositManager;
    std::unique_ptr<ConsumptionManager> consumptionManager;
    std::unique_ptr<DiscountManager> discountManager;
    std::unique_ptr<GainManager> gainManager;
    std::unique_ptr<HdbossMgr> hdbossMgr;
    std::unique_ptr<FunctionSwitchMgr> functionSwitchMgr;
    std::unique_ptr<PayStatus> payStatus;

private:
    struct Data {
        std::int64_t systime = 0, id = 0, exp = 0, power = 0, title = 0, jihadL = 0, support = 0;
        std::string name;
        int lv = 0, fristLeague = 0;
        int monthcard = 0;                      // 1: today's reward was taken
        std::int64_t monthcardtime = 0;         // end in server time, 0 none
        MonthGift monthGift;
    };
    template <class Manager> void load(std::unique_ptr<Manager>& field, const char* path);
    void readLocalSettings();
    void synClock(std::int64_t serverTime);
    void pass(std::int64_t dt);

    std::vector<DataMgr*> managers;
    engine::Ref<Alliance> alliance;
    std::optional<std::vector<BookMark>> bookMarks;
    LocalSettings localSettings;
    std::string knownPassword;                  // as it was found: only what the player types instead is stored
    std::string loginKey;
    Data data;
    std::int64_t clockServerTime = 0;           // server time ...
    std::int64_t clockWallTime = 0;             // ... at this wall-clock time
    bool logined = false;
    int generation = 0;                         // counts the logins and their ends
};
extern Player player;

template <> struct vq::ParamOf<MSG::EXP_CHANGED> : vq::Carries<std::int64_t> {};
template <> struct vq::ParamOf<MSG::POWER_CHANGED> : vq::Carries<std::int64_t> {};
template <> struct vq::ParamOf<MSG::LV_CHANGED> : vq::Carries<int> {};
template <> struct vq::ParamOf<MSG::HERO_LV_UP> : vq::Carries<int> {};
template <> struct vq::ParamOf<MSG::CHANGE_CITYNAME> : vq::Carries<> {};
