#pragma once

#include "ui/prison/captivesPage.h"

// Famous captives, who may be won over for an item. After each attempt they want time to think.
class UI_induceHero : public CaptivesPage
{
public:
    UI_induceHero();
    void heartbeat(double dt) override;

private:
    bool lists(const Prisoner& hero) const override;
    std::string textOf(const Prisoner& hero) const override;
    void fill(Node& row, const Prisoner& hero) override;
    void rowsChanged() override;
    void heard(int news) override;
    void showItem();
    void showCooldown();
    void choose(std::int64_t localID);              // 0: nobody
    void induce();

    Ref<Node> cooldownRow;
    std::int64_t chosen = 0;
};
