#pragma once

#include "dataMgr/serverMgr.h"
#include "playerData/globalData.h"
#include "playerData/marchRules.h"
#include "ui/ui.h"
#include "vq/uiHelper.h"

// Where a march goes: a tile of a kingdom, named by its place in the world or by its sid `k`. Without either it is the
// kingdom where the player's city stands.
struct MarchTarget {
    int x = 0, y = 0;
    std::int64_t k = 0;
    int kx = 0, ky = 0;

    MarchTarget(const ServerMgr::WorldPosition& place) : x(place.x), y(place.y), kx(place.kx), ky(place.ky) {}
    MarchTarget(int x_, int y_, std::int64_t kingdom) : x(x_), y(y_), k(kingdom) {}
    bool inMyKingdom() const;
};

// What some purposes need besides.
struct MarchExtra {
    std::int64_t maxNumber = -1;                    // most soldiers that there is room for; -1: no such limit
    std::int64_t pickupRate = 1;                    // of the field: load for one unit
    int sourceType = -1;                            // its `growth`; 0: diamonds
    int rallyTime = 0;                              // index of the waiting time
    std::int64_t armyID = 0;                        // the rally that is joined ...
    std::int64_t endTime = 0;                       // ... and when it leaves; 0: whenever
};

// The player picks soldiers and hero and sends them. Every march starts here.
class UI_march : public UI
{
public:
    using Callback = std::function<void(const Army& army, std::int64_t seconds, bool hero)>;   // after a successful start
    static void openMarchUI(UI& parent, const MarchTarget& target, globalData::MARCH_TYPE type, const MarchExtra& extra = {},
                            Callback callBack = {});
    UI_march(const MarchTarget& target, globalData::MARCH_TYPE type, const MarchExtra& extra, Callback callBack);

private:
    struct Row {
        int type = 0;
        engine::Slider* slider = nullptr;
        Ref<vq::uiHelper::EditboxCtrl> count;
        Label* rest = nullptr;
    };
    void addRow(const Node& pattern, int type);
    void choose(int type, std::int64_t number, bool bySlider);
    void chooseAll();
    void tickHero();
    void updateUIInfo(int keepSlider = 0);          // of the type that a finger moves
    void march();
    void checkTime(bool hero);
    void send(bool hero);
    void done(const Record& reply);
    void guideMarch(bool reinforces);

    const MarchTarget target;
    const globalData::MARCH_TYPE type;
    const MarchExtra extra;
    const Callback callBack;
    SoldierChoice choice;
    std::vector<Row> rows;
    bool all = false;
    bool hero = false;                              // ticked
    std::int64_t seconds = 0;                       // of the way
};
