#pragma once

#include "playerData/forging.h"
#include "ui/ui.h"

// Designs with all that they need and give. Those that the player can make at once stand first.
class UI_equipDesignDetail : public UI
{
public:
    explicit UI_equipDesignDetail(std::vector<const EquipRow*> designs);

private:
    void refresh();                                 // the player's materials have changed
    void showMore();
    Ref<Node> makeEntry(const EquipRow& design);
    void addNeeds(Node& entry, const EquipRow& design, const Materials& materials);
    void addNeed(Node& entry, const std::string& icon, const std::string& text, bool met);
    void forge(const Materials& materials);

    std::vector<const EquipRow*> designs, waiting;  // to be listed, the next one last
    Ref<Node> patterns;
};
