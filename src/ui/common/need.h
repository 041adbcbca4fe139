#pragma once

#include "engine/node.h"

#include <cstdint>
#include <string>
#include <vector>

class UI;
struct UpgradeRow;

// One thing that a step asks of the player, against what he has.
struct Need {
    enum Kind { BUILDING, RESOURCE, ITEM, RESEARCH };
    Kind kind = RESOURCE;
    std::int64_t id = 0;            // building kind, position in a cost list (0 diamonds, 1 silver, ...), item, research
    std::int64_t amount = 0;        // of a building or research: the least level

    std::int64_t have() const;
    bool met() const { return have() >= amount; }
    bool isStock() const { return kind == RESOURCE || kind == ITEM; }       // can be bought, and is spent
    std::string code() const;       // of a resource: "wood"
    std::string icon() const;
    std::string text() const;       // "3000 / 5000"
    void spend() const;             // at most what is there, of stocks
};

// What the lists of a table name. Item lists end at -1.
std::vector<Need> resourceNeeds(const std::vector<std::int64_t>& costs);
std::vector<Need> itemNeeds(const std::vector<std::int64_t>& sids, const std::vector<std::int64_t>& counts);
std::vector<Need> buildingNeeds(const std::vector<std::int64_t>& kinds, const std::vector<std::int64_t>& levels);
std::vector<Need> researchNeeds(const std::vector<std::int64_t>& sids);     // sids tell the level, too

// A row of a list that shows a need: ImageView_icon, Label_desc, ImageView_isOK and the button ImageView_buy.
class NeedRow
{
public:
    NeedRow(const Need& need, engine::Ref<engine::Node> row, std::string buttonText);
    void refresh();                 // the stock has changed
    bool met() const { return isMet; }
    const Need& need() const { return asked; }
    engine::Node& row() const { return *node; }

private:
    Need asked;
    engine::Ref<engine::Node> node;
    bool isMet = false;
    bool hasButton, glows = false;
};

// The screen with the items that bring more of a resource or item.
void openShopFor(const Need& need, UI& asking);
