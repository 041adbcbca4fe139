#pragma once

#include "obj/armyInfo.h"
#include "ui/ui.h"

#include <map>

// The door to the player's armies, on the kingdom map: how many are outside, and a glow while enemies come.
class UI_marchMgrBtn : public UI
{
public:
    UI_marchMgrBtn();

private:
    void showNumber();
    void showConflict();
    Ref<Node> glow;
};

// All armies of the player outside his city: what they are about, who comes at them, and what he can do with each.
class UI_marchManagerUI : public UI
{
public:
    UI_marchManagerUI();
    void heartbeat(double dt) override;

private:
    void refreshShow();                             // after a new list
    Ref<Node> loadItem(const ArmyInfo& army) const;
    void addEnemies(Node& card, const ArmyInfo& army) const;
    void addButtons(Node& card, const ArmyInfo& army);
    void updateInfo();                              // what time changes
    void act(std::int64_t id, globalData::ARMY_BUTTON button);
    void cancelRally(std::int64_t id);
    void goTo(const ArmyInfo& army);

    Ref<Node> pattern, enemyPattern;
    std::map<std::int64_t, Ref<Node>> cards;        // by army
};
