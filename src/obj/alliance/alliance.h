#pragma once

#include "engine/object.h"
#include "obj/alliance/rallyWar.h"
#include "obj/alliance/unionRecords.h"
#include "vq/httpCmd.h"
#include "vq/msg.h"

#include <functional>
#include <set>
#include <string_view>
#include <utility>

// Kinds of alliance data; UNION_DATA_PREPARED carries them.
struct dirtyType {
    enum Kind : int {
        BASEINFO = 1, MEMBER, ATTACK, DEFENSE, HELP, SMALFIGHT, BIGFIGHT, VARIABLENUM, FIGHTBASEINFO, UNIONGIFT
    };
};

// The player's alliance. One object a login: every logout brings a new one.
//
// Its data is loaded by kind, when somebody uses the kind, and announced with UNION_DATA_PREPARED; kinds that change
// often are loaded again while they are used. Screens and managers use kinds through UnionDataUse.
class Alliance : public engine::Object
{
public:
    using ShowLoading = vq::ShowLoading;

    // --- life, driven by Player
    void init(const Record& loginReply);
    void firstRequestData();
    void synNetInfo(const Record& heart);
    void heartBeat(std::int64_t dt);

    // --- kinds of data. `user` is whatever uses the kind, until it gives the kind back.
    // Current data is announced before this returns; else it is asked for, and the spinner turns until the reply.
    // Without an alliance only the tutorial's help screen is let through, while the tutorial runs.
    void prepareData(int kind, const void* user, const ShowLoading& showLoading = {}, bool tutorialHelp = false);
    void unPrepareData(int kind, const void* user);

    // --- identity and rights
    std::int64_t getUnionID() const { return unionID; }            // 0: none
    void setUnionID(std::int64_t id);                              // joined, or 0: left
    bool haveAuthority(std::string_view right) const;              // "invite", "kick": columns of `allienceRank`

    // --- base information and contribution
    UnionBaseInfo& getBaseInfo() { return baseInfo; }
    void changeName(const std::string& name);
    std::int64_t getFunds() const { return baseInfo.funds; }
    void addUnionFunds(std::int64_t n);
    int getUnionLanguage() const { return language; }
    void setUnionLanguage(int id) { language = id; }
    const MyUnionInfo& getMyUnionInfoBase() const { return myUnionInfoBase; }
    const HomePageInfo& getUnionHomePageInfo() const { return unionHomePageData; }
    void changeHomePageInfo(std::int64_t HomePageInfo::* counter, std::int64_t n);

    // --- members. A new list replaces them: keep ids.
    const Members& getMembers() const { return members; }
    const std::vector<Member>& getMembersByRank(int rank) const;
    const Member* getMemberByID(std::int64_t playerId) const;
    const Member* getMemberByLocalID(int localId) const;
    const Member* getMyUnionInfo() const;                          // the player himself

    // --- rallies
    const std::vector<RallyWar>& getRallyWarInfo() const { return rallyWar; }
    const std::vector<RallyWar>& getRallyDefenseInfo() const { return rallyDefense; }
    const RallyWar* getRallyWarByID(std::int64_t id) const;
    const RallyWar* getRallyDefenseByFellowID(std::int64_t playerId) const;
    void joinAttack(std::int64_t id, std::int64_t soldiers);       // the player's troops have set out
    void joinDefense(std::int64_t playerId, std::int64_t soldiers);

    // --- help
    const std::vector<HelpRequest>& getHelpInfo() const { return unionHelp; }
    void helpOneMember(std::int64_t playerId, int cdType);         // the server accepted it
    void helpAll(const Record& reply);
    static void requestHelp(int cdType, std::function<void(int cdType)> onSuccess = {}, std::function<void()> onFailure = {},
                            std::function<void()> hideLoading = {});

    // --- gifts
    const std::vector<UnionGift>& getUnionGift() const { return unionGift; }
    void receiveGift(std::int64_t id);                             // the server opened it
    void clearGift(std::int64_t id);

    // --- team fights
    const std::vector<SmallFight>& getSmallFight() const { return smallFight; }
    std::pair<const SmallFight*, int> getSmallFightByID(std::int64_t creatorId) const;   // and its place from 0
    void insertSmallFight(SmallFight fight);
    void removeSmallFight(std::int64_t creatorId);
    void playerJoinInSmallFight(std::int64_t creatorId, std::int64_t memberId);
    void playerLeaveSmallFight(std::int64_t creatorId, std::int64_t memberId);
    const std::optional<SmallFight>& getMySmallFightBase() const { return mySmallFightBase; }
    const std::optional<BigFight>& getBigFight() const { return bigFight; }
    void insertBigFight(BigFight fight) { bigFight = std::move(fight); }
    void playerJoininBigFight(std::int64_t memberId);

private:
    struct DataKind {
        bool dirty = true;                                         // to be loaded before use
        bool requestLock = false;                                  // a request is on its way
        std::int64_t freshTimer = 0;                               // seconds since the last regular reload
        std::set<const void*> users;
    };
    static constexpr int kinds = 10;
    bool known(int kind) const { return kind >= 1 && kind <= kinds; }
    DataKind& state(int kind) { return dataKinds[static_cast<std::size_t>(kind)]; }
    bool requestData(int kind, const ShowLoading& showLoading = {});
    void requestAgain(int kind);
    void reloadUsed(std::int64_t dt);
    void leaveUnion();

    // Storing a reply; each says whether the kind is current now.
    void updateData(const Record& reply, int kind);
    bool store(const Record& reply, int kind);
    bool updateBaseInfo(const Record& row);
    bool updateHelpInfo(const Record& rows);
    bool updateSmallFight(const Record& rows);
    bool updateUnionHomePageInfo(const Record& leagueNum);
    bool updateFightBase(const Record& reply);
    void updateUnionGift(const Record& rows);
    void updateMyUnionInfoBase(const Record& record);
    void setGiftExp(std::int64_t exp);

    SmallFight* findSmallFight(std::int64_t creatorId);
    void sortSmallFight();
    void dropEnded(std::vector<RallyWar>& rallies, int kind);
    void dropEndedFights();

    std::array<DataKind, kinds + 1> dataKinds;                     // by kind, from 1
    std::int64_t unionID = 0;
    int language = 0;
    UnionBaseInfo baseInfo;
    MyUnionInfo myUnionInfoBase;
    HomePageInfo unionHomePageData;
    Members members;
    std::vector<RallyWar> rallyWar, rallyDefense;
    std::vector<HelpRequest> unionHelp;
    std::vector<UnionGift> unionGift;
    std::vector<SmallFight> smallFight;
    std::optional<SmallFight> mySmallFightBase;
    std::optional<BigFight> bigFight;
};

struct UnionNews {
    enum Type { ICON_CHANGED = 1, LEFT, FUNDS, CONTRIBUTION };
    Type type = LEFT;
};
template <> struct vq::ParamOf<MSG::UNION_NOTIFY> : vq::Carries<UnionNews> {};
template <> struct vq::ParamOf<MSG::UNION_DATA_PREPARED> : vq::Carries<int> {};      // a dirtyType
template <> struct vq::ParamOf<MSG::UNION_RECEIVE_GIFT> : vq::Carries<std::int64_t> {};
template <> struct vq::ParamOf<MSG::UNION_HELP_INFO_CHANGE> : vq::Carries<> {};
template <> struct vq::ParamOf<MSG::UNION_JOIN_SUCCESS> : vq::Carries<> {};
