#pragma once

#include "playerData/endTime.h"
#include "vq/httpCmd.h"
#include "vq/msg.h"
#include "vq/record.h"

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

// Another lord's hero in the player's prison.
struct Prisoner {
    std::int64_t localID = 0;                           // ours, never used twice
    std::string name, ownerName, unionName;             // the last is empty for a lord without an alliance
    std::int64_t ownerID = 0, id = 0;                   // together they name him to the server
    std::int64_t sid = 0;                               // of the hero table
    std::int64_t lv = 0;
    EndTime leaves;                                     // by himself; not set: he stays
    std::int64_t tatoalLoyalty = 0, loyalty = 0;        // to his lord: in full, and what is left
};

struct Execution {
    EndTime ends;                                       // not set: none
    std::int64_t total_cd = 0;                          // seconds
    std::int64_t ownerID = 0, id = 0;                   // the hero, or the last one

    bool awaits(const Prisoner& hero) const { return ends.isSet() && hero.ownerID == ownerID && hero.id == id; }
};

// The player's prison. PRISON_MGR tells of every change.
class PrisonMgr
{
public:
    enum News { LISTED = 1, GONE, EXECUTION, LOYALTY, COOLDOWN };
    using ShowLoading = vq::ShowLoading;

    void init() { *this = {}; }                         // another player may come
    void heartbeat();                                   // with every second of server time

    const std::vector<Prisoner>& getHeros() const { return heroes; }
    const Prisoner* getHeroByLocalID(std::int64_t localID) const;           // none: nullptr
    const Execution& getKillCD() const { return execution; }
    std::int64_t getInduceCD() const { return induceCD.left(); }  // seconds until the next attempt to win a hero over

    // One request at a time: false while another is on its way, or when the hero has gone.
    bool getHero(const ShowLoading& showLoading = {});
    bool freeHero(std::int64_t localID, const ShowLoading& showLoading = {});
    bool killHero(std::int64_t localID, const ShowLoading& showLoading = {});
    bool induceHero(std::int64_t localID, const ShowLoading& showLoading = {});

private:
    using OnSuccess = std::function<void(const Record& reply)>;
    bool request(int type, Record fields, const ShowLoading& showLoading, OnSuccess onSuccess);
    bool requestFor(int type, std::int64_t localID, const ShowLoading& showLoading, OnSuccess onSuccess);
    void takeList(const Record& reply);
    void remove(std::int64_t localID);                  // does nothing when he has gone already

    std::vector<Prisoner> heroes;
    Execution execution;
    EndTime induceCD;
    vq::OneRequest asking;
};
extern PrisonMgr prisonMgr;

struct PrisonNews { PrisonMgr::News type; const Prisoner* hero = nullptr; const Execution* cd = nullptr; };
template <> struct vq::ParamOf<MSG::PRISON_MGR> : vq::Carries<PrisonNews> {};
