#pragma once

#include "obj/building.h"
#include "ui/common/need.h"
#include "ui/ui.h"

#include <vector>

// Puts up a building on an empty plot, or raises one by a level: what the step needs, takes and brings.
class UI_buildUpgrade : public UI
{
public:
    explicit UI_buildUpgrade(const Building& building, std::int64_t newKind = 0);   // 0: raises what stands there
    void heartbeat(double dt) override;

private:
    void showBuilding();
    void fillList();
    Ref<Node> addRow(const Node& pattern, const std::string& text, const std::string& icon = {});
    void addNeed(const Need& need, const Node& pattern);
    void goToBuilding(std::int64_t kind);

    void stockChanged();
    void refreshButtons();
    void showPrice();
    bool queueBusy() const { return queueRow != nullptr; }
    int unmet(bool buildingsOnly = false) const;

    void start();
    void finishNow();
    void accepted(const Record& reply, bool instantly);
    void bindGuideUI(int step);

    Building building;
    bool isNew;
    const BuildingRow* kind;
    const UpgradeRow* step;                     // none: it stands at its highest level
    std::int64_t realTime = 0;                  // as at opening
    std::vector<NeedRow> needs;
    Ref<Node> queueRow;                         // while another construction runs
    Ref<Node> shine;                            // on the main button
};
