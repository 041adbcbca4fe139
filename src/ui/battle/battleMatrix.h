#pragma once

#include "engine/node.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine { class Picture; }
struct BattleArmyRow;

struct BattleAnim {                             // one soldier
    engine::Vec place;
    double late;                                // seconds that he moves behind the first one
};

// A squad in its ranks. It draws all its soldiers itself, so that hundreds of them cost no more than their pictures.
class BattleMatrix : public engine::Node
{
public:
    enum Side { DEFENDER = 1, ATTACKER };       // faces down, up
    // `share` of the largest squad in the battle says how many ranks there are.
    BattleMatrix(std::int64_t armySid, Side side, double share, double skewX);

    void stand();
    void advance();
    void attack(int times, std::function<void()> struck = {});      // after each blow
    void die(std::function<void()> gone = {});                      // once the last one has faded
    void cheer();
    void stopAction();

    engine::Size getSize() const;
    double getSpace() const;                    // to the squad before it
    const std::string& doing() const { return movement.name; }      // "infantry_cheer"; standing still: what it did last

private:
    struct Movement {
        std::string name;
        std::vector<std::shared_ptr<const engine::Picture>> frames;
        double secondsPerFrame = 0;
        double seconds() const { return secondsPerFrame * static_cast<double>(frames.size()); }
    };
    Movement prepare(const std::string& name, int frames, int milliseconds) const;
    void play(Movement next, int times);
    void loop(Movement next);                   // a kind without it freezes as it is
    void draw(engine::Renderer& renderer) override;

    const BattleArmyRow& row;
    const Side side;
    const int ranks;
    std::vector<BattleAnim> soldiers;           // from the top of the screen down
    Movement movement;
    int plays = 0;                              // 0: for ever
    double passed = 0;
    bool moves = false;
};
