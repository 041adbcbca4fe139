#pragma once

#include "dataMgr/activity/eventMgr.h"
#include "dataMgr/serverMgr.h"
#include "playerData/globalData.h"
#include "vq/msg.h"

#include <functional>
#include <set>
#include <string>
#include <vector>

struct KingTitleRow;
namespace vq { struct HttpCmd; }

// The battle for a kingdom's fortress, and its king. Whatever the server leaves out is 0 or empty.
struct KingBattle : EventWindow {
    struct Title {
        const KingTitleRow* info = nullptr;
        std::int64_t sid = 0;
        bool granted = false;
        std::int64_t pid = 0;                                   // who bears it
        std::string playerName;
    };
    globalData::OPEN_STATUS open = globalData::OPEN_STATUS::CLOSE;
    std::int64_t unionID = 0, pid = 0;                          // of the king; pid 0: there is none
    std::string unionName, king, image, sign;
    ServerMgr::Position position;
    int level = 0;
    std::string occupier, occupierUnion;                        // who holds the fortress, and his alliance
    std::int64_t occupierID = 0, occupierTime = 0, occupierUnionID = 0;   // occupierID 0: nobody holds it
    std::vector<Title> title;                                   // all that a king can grant, in the order of the table
};
KingBattle readKingBattle(const Record& king, std::int64_t now);

// The request for any kingdom's record; `kingdom` is a sid, 0 the player's own. Only an answer that has one calls back.
vq::HttpCmd kingBattleRequest(std::int64_t kingdom, std::function<void(const KingBattle&)> callback);

// The king battle of the player's home kingdom.
class FortressMgr : public EventMgr
{
public:
    enum News { KING_CHANGED = 1, TITLE_GRANTED, BATTLE_OVER, BATTLE_BEGINS, ANSWERED };

    void init() override;
    void initData(const Record& reply) override;
    void syncData(const Record& heart) override;
    void heartbeat(std::int64_t dt) override;

    const KingBattle* getFortressInfo() const { return info ? &*info : nullptr; }   // none: not told yet
    globalData::OPEN_STATUS getStatus() const override;
    std::int64_t getTime() const override;
    const EventWindow* getWindow() const override { return getFortressInfo(); }

    // A screen that shows the record keeps it fresh from its opening to its removal.
    void subscribeData(const std::string& screen);
    void unSubscribeData(const std::string& screen) { subscribers.erase(screen); }
    void granted(std::int64_t title, const std::string& playerName, std::int64_t playerId);   // the server has agreed

private:
    void requestInfo();
    void take(const Record& king);

    std::optional<KingBattle> info;
    bool stale = true;
    std::set<std::string> subscribers;
    std::int64_t sinceRefresh = 0;
};

struct KingBattleNews { FortressMgr::News type; int index = 0; };      // index: of a granted title
template <> struct vq::ParamOf<MSG::KING_BATTLE> : vq::Carries<KingBattleNews> {};
