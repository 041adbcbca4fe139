/*
 * Lists designs with their needs, their odds by quality and a button that goes on to the forge.
 * refresh() sorts the designs into waiting and empties the list; showMore() then takes them from
 * the end of waiting, a few at a time, as the player scrolls down. Whether a design can be made is
 * asked anew at each refresh, which also follows a visit to the box page, as new materials can
 * change the order. The page holds only pointers to the rows of the designs, so these must outlive
 * it.
 */
#include "ui/smith/equipDesignDetail.h"

#include "dataMgr/equipBag.h"
#include "engine/layout.h"
#include "game.h"
#include "player.h"
#include "ui/common/equipTile.h"
#include "ui/item/boxItem.h"
#include "ui/smith/craftingInfo.h"
#include "ui/smith/equipForge.h"
#include "ui/smith/qualityPanel.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"
#include "vq/uiHelper.h"

using namespace engine;
using vq::lang::getStrByID;

UI_equipDesignDetail::UI_equipDesignDetail(std::vector<const EquipRow*> designs_)
    : designs(std::move(designs_)), patterns(loadLayout(config.dirUI.root + "equipDesignEntry.json"))
{
    openPage("equipDesignDetail.json", getStrByID(2902));
    onTap("Button_moreInfo", [this] { addModalUI(make<UI_craftingInfo>()); });
    onTap("Button_get", [this] {
        // The captured alive keeps the page in being for as long as the callback is held.
        addUI(make<UI_boxItem>(UI_boxItem::MATERIALS, [this, alive = Ref<UI>(this)] { refresh(); }));
    });
    list("ListView_designs").onBottomReached([this] { showMore(); });
    refresh();
}

void UI_equipDesignDetail::refresh()
{
    // Entries are taken from the back, so what can be made goes in last. Of A, B, C and D with B
    // and D makeable, waiting becomes C, A, B, D and the list shows D, B, A, C.
    waiting.assign(designs.rbegin(), designs.rend());
    std::erase_if(waiting, [](const EquipRow* design) { return canMake(*design); });
    std::ranges::copy_if(designs, std::back_inserter(waiting), [](const EquipRow* design) { return canMake(*design); });
    list("ListView_designs").clear();
    widget("Label_empty").setVisible(designs.empty());
    showMore();
}

// A list that can't scroll never reaches its end.
void UI_equipDesignDetail::showMore()
{
    constexpr int atOnce = 2;
    ListView& entries = list("ListView_designs");
    do {
        for (int i = 0; i < atOnce && !waiting.empty(); ++i) {
            entries.append(makeEntry(*waiting.back()));
            waiting.pop_back();
        }
        // The new entries are arranged before the heights are compared, since that decides whether
        // two more are needed to make the list scroll.
        entries.arrange();
    } while (!waiting.empty() && entries.inner().size().height <= entries.size().height);
}

Ref<Node> UI_equipDesignDetail::makeEntry(const EquipRow& design)
{
    const Materials materials = materialsFor(design);
    const bool makeable = canMake(design);
    // A design that can't be made is shown at quality 6, and its quality panel gets no odds.
    const MakeOdds odds = makeable ? getMakeOdds(materials) : MakeOdds{.top = 6};

    Ref<Node> entry = patterns->get("Stack_design").clone();
    entry->get<Label>("Label_name").setText(design.name);
    entry->get<Label>("Label_desc").setText(design.desc);
    entry->get("Panel_tile").addChild(makeEquipTile({.sid = design.sid, .lv = odds.top}));
    auto& button = entry->get<Button>("Button_make");
    button.setEnabled(makeable);
    // The tap keeps its own copy of the materials, as the local one is gone by then.
    onTap(button, [this, materials] { forge(materials); });
    addNeeds(*entry, design, materials);
    const Ref<Node> qualities = makeQualityPanel(design, odds.top);
    showOdds(*qualities, makeable ? &odds : nullptr);
    entry->addChild(qualities);
    return entry;
}

void UI_equipDesignDetail::addNeeds(Node& entry, const EquipRow& design, const Materials& materials)
{
    addNeed(entry, config.dirUI.common + "hero_normal.png", vq::format(getStrByID(3503), design.mustLv),
            player.getLv() >= design.mustLv);
    addNeed(entry, config.dirUI.common + "silver.png", std::to_string(design.cost), player.getResource("silver") >= design.cost);
    constexpr int materialNames = 3900;
    // Slots without a type are skipped, but i still counts them, so that it matches materials,
    // where 0 marks a lacking one. Type 7 has the text 3907.
    for (std::size_t i = 0; i < design.matrial.size(); ++i)
        if (const std::int64_t type = design.matrial[i]; type > 0)
            addNeed(entry, config.dirUI.material + std::to_string(type) + ".png",
                    getStrByID(materialNames + static_cast<int>(type)), materials[i] != 0);
}

void UI_equipDesignDetail::addNeed(Node& entry, const std::string& icon, const std::string& text, bool met)
{
    const Ref<Node> row = patterns->get("Panel_need").clone();
    row->get<Image>("Image_icon").setImage(icon);
    row->get<Label>("Label_need").setText(text);
    row->get<Image>("Image_met").setImage(config.dirUI.common + (met ? "right.png" : "icon_close.png"));
    entry.addChild(row);
}

void UI_equipDesignDetail::forge(const Materials& materials)
{
    closeAll();
    addUI(make<UI_equipForge>(materials));
}
