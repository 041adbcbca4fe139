#pragma once

#include "dataMgr/dataMgr.h"
#include "vq/gameData.h"
#include "vq/httpCmd.h"

#include <array>
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <vector>

struct BattleSide;
class UI;

struct CopyStage {
    const InstanceRow* info;
    bool open = false;
    int star = 0;
    int attackTimes = 0;                            // since it was last won
    std::int64_t power = 0;                         // of everybody who holds it
    std::int64_t remainPower = -1;                  // after the fights so far; -1: the server has not told

    std::int64_t powerLeft() const { return remainPower < 0 ? power : remainPower; }
};

struct CopyGroup {
    enum Chest { LOCKED, AVAILABLE, OPENED };
    enum { chests = 3 };

    const InstanceGroupRow* info;
    bool open = false;
    bool clear = false;                             // the next group is open, too
    int star = 0;                                   // of all its stages
    std::array<Chest, chests> gift{};
    std::map<std::int64_t, CopyStage> copies;       // by sid; none in a closed group
};

// The campaign: groups of stages, which open one after the other. A won stage brings stars, and a group's stars open its
// three chests. What is known comes with the first question; from then on chests and fights keep it up to date.
class CopyManager : public DataMgr
{
public:
    void init() override;

    void prepareData(const vq::ShowLoading& showLoading = {});      // COPY_DATA_REQUEST follows, at once if all is known

    static std::int64_t groupOf(std::int64_t stage) { return stage / 100; }
    const std::map<std::int64_t, CopyGroup>& getCopyGroups() const { return groups; }
    std::optional<CopyGroup> getCopyGroup(std::int64_t sid) const;  // a closed one as the table has it; none: no such group
    const CopyStage* getCopy(std::int64_t sid) const;               // of an open group
    static int getCurGiftIndex(const CopyGroup& group);             // the first chest that is not opened, 1 to 3
    std::vector<const CopyStage*> getLastCopyInGroup(std::int64_t group) const;    // open and not won yet, the last one first

    // `chest` 1 to 3. One at a time: false while another is on its way.
    bool httpReqGetTreasure(std::int64_t group, int chest, const vq::ShowLoading& showLoading = {});

    // The answer to a fight, once its replay has ended. False: its stage is not known, and nothing changes.
    bool handleFightResult(const Record& reply, const BattleSide& attackerInfo, UI* replay);

private:
    CopyStage& copyAt(std::int64_t sid);            // a known one
    static std::optional<CopyGroup> readGroup(const Record& wire);
    void load(const Record& list);
    void chestOpened(std::int64_t group, int chest);
    void won(Record& reply, std::int64_t sid);
    void openCopy(std::int64_t sid);
    void openGroup(CopyGroup group);
    void raiseStars(std::int64_t sid, int star);

    std::map<std::int64_t, CopyGroup> groups;
    bool loaded = false;
    vq::OneRequest chestRequest;
};

struct CopyNews {
    enum Type {
        STAGE_OPENED = 1, STARS_ROSE, STAGE_WON, CHEST_OPENED, CHEST_AVAILABLE, ENERGY, GROUPS_OPENED, FIGHT_APPLIED
    };
    Type msgType = ENERGY;
    std::int64_t id = 0;                            // the stage
    int star = 0;                                   // its new stars
    std::int64_t gsid = 0;                          // the chest's group, or that of the stage which opened others
    int index = 0;                                  // the chest, 1 to 3
    std::vector<std::int64_t> openGsids;
};
template <> struct vq::ParamOf<MSG::COPY_NOTIFY> : vq::Carries<CopyNews> {};
template <> struct vq::ParamOf<MSG::COPY_DATA_REQUEST> : vq::Carries<> {};

// Shows what a fight brought, over its replay. `reply` has `lostPower` besides and, after a victory, `attackTimes`.
extern std::function<void(const Record& reply, const BattleSide& attackerInfo, UI* replay)> openFightResult;
