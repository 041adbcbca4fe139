/*
 * Declares the tab whose rows carry buttons and running times, filled through the overrides that
 * the base class calls.
 */
#pragma once

#include "obj/building.h"
#include "ui/prison/captivesPage.h"

// Captives to release or to execute, one at a time.
class UI_killHero : public CaptivesPage
{
public:
    explicit UI_killHero(const Building& building);
    void heartbeat(double dt) override;

private:
    std::string textOf(const Prisoner& hero) const override;
    void fill(Node& row, const Prisoner& hero) override;
    void rowsChanged() override;
    void heard(int news) override;
    void showButtons();
    void execute(std::int64_t localID);
    PrisonMgr::ShowLoading loadingOn(std::int64_t localID, const char* button);
    // Of the prison building; it selects the data row that shortens an execution.
    int level;
};
