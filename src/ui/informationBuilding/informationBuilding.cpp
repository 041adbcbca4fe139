/*
 * Builds the page about one building from its picture, its description and the rows that
 * informationRows() computes. The base constructor opens the layout and takes the row templates,
 * so derived constructors can call addRows(), addText() and offer() right away. The rows are
 * clones of those templates. offer() shows one further button and makes room for it.
 */
#include "ui/informationBuilding/informationBuilding.h"

#include "game.h"
#include "scene/city/showtype.h"
#include "ui/destory/destory.h"
#include "ui/informationBuilding/informationRows.h"
#include "ui/informationBuilding/levelTable.h"
#include "vq/lang.h"
#include "vq/tables/cityRows.h"
#include "vq/uiHelper.h"

using namespace engine;
using vq::lang::getStrByID;

BuildingPage::BuildingPage(const Building& building_) : building(building_)
{
    openPage("informationBuilding.json", building.bInfo->name);
    const bool wall = building.bInfo->showtype == showtype::wall;
    // The wall's picture needs a suffix; for other kinds the path is complete.
    vq::uiHelper::fitImage(widget<Image>("ImageView_build"), building.imgPath + (wall ? "_gate.png" : ""));
    label("Label_info").setText(building.bInfo->desc);

    valueRow = list("ListView_info").takeTemplate("Panel_normal");
    textRow = list("ListView_info").takeTemplate("Panel_info");

    auto& more = widget<Button>("ImageView_more");
    more.setCaption(getStrByID(1030));
    // With the two buttons at x = 100 and 300, this one moves to 200. offer() later computes 2 *
    // 200 - 300 = 100, which puts it back.
    more.setPosition((more.position() + widget("ImageView_remove").position()) * 0.5);     // alone, until offer()
    more.setVisible(UI_levelTable::knows(building.bInfo->showtype));
    onTap(more, [this] { addModalUI(make<UI_levelTable>(building)); });
}

void BuildingPage::addText(const std::string& text)
{
    const Ref<Node> row = textRow->clone();
    row->get<Label>("Label_info").setText(text);
    list("ListView_info").append(row);
}

void BuildingPage::addRows()
{
    for (const InformationRow& each : informationRows(building)) {
        // A row without an icon is a text of its own and uses the other template; its value is not
        // shown.
        if (each.icon.empty()) {
            addText(each.caption);
            continue;
        }
        const Ref<Node> row = valueRow->clone();
        row->get<Image>("ImageView_res").setImage(config.dirUI.common + each.icon);
        row->get<Label>("Label_name").setText(each.caption);
        row->get<Label>("Label_num").setText(each.value);
        if (each.explainsUpkeep) {
            Node& help = row->get("ImageView_help");
            help.setVisible(true);
            onTap(help, [this] { addModalUI(make<UI_foodUseDlg>()); });
        }
        list("ListView_info").append(row);
    }
}

void BuildingPage::offer(const char* name, int caption, std::function<void()> action)
{
    auto& button = widget<Button>(name);
    Node& more = widget("ImageView_more");
    // Mirrors the position at the offered button. Calling this twice on one page would shift it
    // again, so a page offers one button at most.
    more.setPosition(more.position() * 2 - button.position());
    button.setVisible(true);
    button.setCaption(getStrByID(caption));
    onTap(button, std::move(action));
}

UI_informationBuilding::UI_informationBuilding(const Building& shown) : BuildingPage(shown)
{
    addRows();
    // Only kinds marked in the table can be torn down; for the others the button for the table
    // stays in the middle.
    if (building.bInfo->isPerish != 0)
        offer("ImageView_remove", 2402, [this] { addModalUI(make<UI_destory>(building)); });
}

UI_foodUseDlg::UI_foodUseDlg()
{
    openPopup("foodUseDlg.json", getStrByID(10501));
    label("Label_desc").setText(getStrByID(10502));
}
