#pragma once

#include "playerData/battleFilm.h"
#include "ui/battle/battleMatrix.h"
#include "ui/battle/squadList.h"
#include "ui/ui.h"

#include <functional>
#include <optional>

// A battle as its film tells it: squad after squad marches to the middle, strikes, and falls or stays. Whoever opens the
// screen closes it.
class UI_battle : public UI
{
public:
    // Called once: at the film's end, when the player skips it, or when the screen is closed before.
    using EndCallback = std::function<void(const BattleSide& attackerInfo, const BattleSide& defenderInfo, UI_battle& battle)>;

    // `group` of the campaign chooses the battlefield; `reply` has the `film`, and `win` 0 when the attacker won.
    UI_battle(std::int64_t group, const Record& reply, EndCallback endCallback = {});
    void onRemove() override;

private:
    struct Army {
        const BattleMatrix::Side side;
        const BattleSide& info;
        Node* panel = nullptr;                  // of its soldiers, who march together
        Label* loss = nullptr;                  // rises and fades
        std::vector<Ref<BattleMatrix>> squads;
        Ref<BattleMatrix> traps;
        std::optional<SquadList> list;
        BattleSquad fighting;                   // as the bout found it
        bool advances = false;
        std::int64_t lossShown = 0;

        BattleMatrix& current() const
        {
            return fighting.place == BattleSquad::traps ? *traps : *squads[static_cast<std::size_t>(fighting.place)];
        }
        std::size_t row() const { return static_cast<std::size_t>(fighting.place + (traps ? 1 : 0)); }
        bool falls() const { return fighting.count == fighting.loss; }
    };
    void build(Army& army, std::int64_t largest);
    void boutStep();
    static void enter(Army& army, const BattleSquad& squad);
    static double march(Army& army, double seconds);        // 0: at its own pace; returns how long it takes
    void onArrived();
    void onAttack();
    void showLoss(Army& army) const;
    void finish();
    bool end();                                 // false: nobody is told

    const BattleFilm film;
    const bool won;                             // by the attacker
    EndCallback endCallback;
    Army attacker{BattleMatrix::ATTACKER, film.attackerInfo}, defender{BattleMatrix::DEFENDER, film.defenderInfo};
    std::size_t bout = 0;                       // the next one
    int strikes = 0, strike = 0;
    bool over = false;
};
