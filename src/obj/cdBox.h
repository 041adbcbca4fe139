#pragma once

#include "obj/building.h"
#include "vq/msg.h"
#include "vq/record.h"

#include <array>
#include <cstdint>
#include <memory>
#include <string>

// Kinds of countdowns; the server uses the same numbers.
struct CDTYPE {
    enum Kind : int {
        BUILD = 1, DONATE, RESEARCH, BRANCH, TRAP, EQUIP, VIP, PEACE, FORBIDVIEW, KILLHERO, DAILYTASK, LEAGUETASK,
        VIPTASK, REMEDY, INDUCE, MARCH, CROSS_KINGDOM, KILLHERO_BUFF
    };
};

// One countdown. Which of the further fields count depends on its kind.
struct CdInfo {
    enum Construction { BUILDING = 1, UPGRADE, DEMOLITION };
    std::int64_t cd = 0;                        // seconds left; 0 idle, anything else running
    std::int64_t total_cd = 0;
    bool helped = false;                        // the alliance was asked for help
    bool ended = false;                         // BUILD: has run out here, the server has not confirmed it yet
    bool filled = false;                        // a row of the server brought the further fields
    int type = 0;                               // BUILD: a Construction; BRANCH: soldier type
    std::int64_t sid = 0;                       // building kind, research, trap
    int level = 0;                              // BUILD, EQUIP
    int btype = 0;                              // BUILD: 1 inner city, 2 outer fields
    std::int64_t bsid = 0;                      // BUILD: the plot
    std::int64_t number = 0;                    // BRANCH, TRAP
    std::int64_t equip = 0;                     // EQUIP: its sid
    std::int64_t id = 0;                        // EQUIP: the new piece
    Record materials;                           // EQUIP
    std::array<std::int64_t, 4> soldier{};      // REMEDY: by soldier type
};

// Everything of the player that takes time, in whole seconds.
class CdBox
{
public:
    void init();
    void initCD(const Record& loginReply);                                  // no message
    void initCDInfo(int kind, const Record& row, bool quiet = false);       // fills a countdown from a server's row
    void start(int kind, std::int64_t seconds, CdInfo about = {});          // the server has accepted an order; 0: it is done
    void build(CdInfo::Construction work, const BuildingRecord& plot, std::int64_t seconds);    // the same for a building
    void initCDHelpInfo(const Record& kinds);
    void synData(const Record& heart);
    void heartbeat(std::int64_t dt);

    const CdInfo& getCDInfo(int kind) const;                                // an unknown kind: an idle one
    std::int64_t getCD(int kind) const { return getCDInfo(kind).cd; }
    bool running(int kind) const { return getCD(kind) != 0; }
    void setCD(int kind, std::int64_t seconds);
    void setCD(int kind, std::int64_t seconds, std::int64_t total);

    static bool canVisible(int kind);                                       // shown in lists of countdowns
    static bool canSpeed(int kind);
    static bool canFreeSpeed(int kind);                                     // may end early for nothing
    bool canHelp(int kind) const;                                           // the alliance may be asked
    void help(int kind);                                                    // it was asked
    static std::string getIconFile(int kind);
    std::string getDescInfo(int kind) const;                                // one line; empty when there is none

private:
    CdInfo* slot(int kind, const char* where);                              // an unknown kind: none and a line in the log
    static CdInfo read(int kind, const Record& row);
    void begin(int kind, CdInfo about, bool quiet);
    void fillBuff(const Record& record, bool quiet);
    void finish(int kind);
    void finishStep(int kind, const CdInfo& ended);
    void confirmBuilding();

    std::array<CdInfo, 19> slots;                                           // by kind; 0 stays idle
    std::weak_ptr<int> confirmation;                                        // lives as long as the request for it
};

struct CdNews { int cdType = 0; const CdInfo* cdInfo = nullptr; };
template <> struct vq::ParamOf<MSG::CD_STARTED> : vq::Carries<CdNews> {};
template <> struct vq::ParamOf<MSG::CD_FINISHED> : vq::Carries<CdNews> {};
template <> struct vq::ParamOf<MSG::CD_CHANGED> : vq::Carries<CdNews> {};
