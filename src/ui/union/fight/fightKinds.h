#pragma once

#include "ui/common/tabs.h"
#include "ui/ui.h"

class UnionDataUse;

// The kinds of fights that a member can start: a page with a row for each.
class FightKinds : public UI
{
protected:
    struct Kind {
        std::int64_t sid = 0;
        std::string name, players, power;
        std::int64_t seconds = 0;
        std::string reward;
    };
    explicit FightKinds(int title);
    Ref<Node> addKind(const Kind& kind);
    virtual void start(std::int64_t sid, Node& button) = 0;

    Ref<Node> kindRow;                              // what all rows are made of
    Ref<Node> fightRow;
};

// Small fights: the kinds that the player is strong enough for, and those that gather or run.
class UI_unionSmallFight : public FightKinds
{
public:
    enum Tab { KINDS = 1, FIGHTS };
    explicit UI_unionSmallFight(int tab);
    void heartbeat(double dt) override;

private:
    void start(std::int64_t sid, Node& button) override;
    void turnTo();
    void showKinds();
    void showFights();

    Tabs tabs;
    UnionDataUse* alliance;
};

// Great battles, for the leader and his officers.
class UI_unionBigFight : public FightKinds
{
public:
    UI_unionBigFight();

private:
    void start(std::int64_t sid, Node& button) override;
};
