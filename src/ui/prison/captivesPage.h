#pragma once

#include "playerData/prisonMgr.h"
#include "ui/common/heroRows.h"
#include "ui/ui.h"

#include <map>
#include <optional>

// What both tabs of the prison have in common: a list of captives that follows the prison manager.
class CaptivesPage : public UI
{
protected:
    CaptivesPage(const std::string& layout, const std::string& foot);
    void showCaptives();
    virtual bool lists(const Prisoner&) const { return true; }
    virtual std::string textOf(const Prisoner& hero) const = 0;
    virtual void fill(Node& row, const Prisoner& hero) = 0;
    virtual void rowsChanged() {}
    virtual void heard(int /*news*/) {}             // of the manager; the rows are up to date

    std::map<std::int64_t, Ref<Node>> rows;         // by the captive's localID

private:
    void remove(std::int64_t localID);
    std::optional<HeroRows> heroRows;
};
