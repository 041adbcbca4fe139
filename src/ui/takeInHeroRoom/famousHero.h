#pragma once

#include "playerData/endTime.h"
#include "ui/ui.h"

struct BuildingRow;
struct HeroRow;

// Famous heroes who can be had for diamonds: at once for the full price, or by the highest bid.
class UI_famousHero : public UI
{
public:
    explicit UI_famousHero(const BuildingRow& heroRoom);
    void heartbeat(double dt) override;

private:
    struct Offer {
        const HeroRow* hero;
        EndTime ends;                               // the auction
        Ref<Node> row;
    };
    void fetch();
    void show(const Record& reply);
    void add(const HeroRow& hero, std::int64_t left);
    void showBid(const Record& reply);
    void showTime(const Offer& offer) const;
    void take(const HeroRow& hero);
    std::int64_t bidFor(const HeroRow& hero) const;

    std::vector<Offer> offers;
    const HeroRow* bidHero = nullptr;               // whom the player has bid for; none: nullptr
    std::int64_t bid = 0;
};
