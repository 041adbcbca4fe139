/*
 * Lists the trap kinds with the player's stock, and shows the work in progress in a strip.
 * addTraps() builds the cells once and remembers their number labels; updateTraps() and
 * updateWork() later change only texts and sizes. Both run on trap messages or on each heartbeat,
 * so they must stay cheap and repeatable.
 */
#include "ui/wall/wall.h"

#include "dataMgr/trapManager.h"
#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "ui/common/cellRows.h"
#include "ui/common/countdown.h"
#include "ui/informationBuilding/levelTable.h"
#include "ui/item/speedItem.h"
#include "ui/wall/trapTrain.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"
#include "vq/text.h"

using namespace engine;

UI_wall::UI_wall(const Building& building_) : building(building_)
{
    openPage("wall.json", building.bInfo->name);
    const ListView& traps = list("ListView_traps");
    // The upper edge has to be taken before updateWork() first changes the list's height, as it is
    // the edge to which the list returns.
    top = traps.position().y + traps.size().height;
    addTraps();
    onTap("ImageView_speedUp", [this] { addUI(make<UI_speedItem>(CDTYPE::TRAP)); });
    listen<MSG::TRAP_TRAIN>([this] { updateWork(); });
    listen<MSG::TRAP_TRAIN_FIN>([this] { updateTraps(); });
    listen<MSG::TRAP_MESSAGE>([this] { updateTraps(); });
    updateTraps();
    updateWork();
}

void UI_wall::addTraps()
{
    ListView& rows = list("ListView_traps");
    // Both templates are taken out first, so that the caption can go above the cells and the other
    // panel below them.
    const Ref<Node> caption = rows.takeTemplate("Panel_caption"), more = rows.takeTemplate("Panel_more");
    rows.append(caption);
    CellRows cells(rows, "unitCell.json");
    for (const TrapRow& trap : game.data.trap) {
        Node& cell = cells.add();
        cell.get<Image>("ImageView_unit").setImage(config.dirUI.trap + trap.image);
        cell.get<Label>("Label_name").setText(trap.name);
        cell.get("ImageView_lock").setVisible(!isTrapUnlocked(trap));
        // Points into the cell, so the cells must stay in the list as long as this page uses the
        // map.
        numbers[trap.sid] = &cell.get<Label>("Label_number");
        // sid is copied, because the tap comes long after the loop has ended.
        onTap(cell.get("ImageView_bg"), [this, sid = trap.sid] { addModalUI(make<UI_trapTrain>(sid)); });
    }
    rows.append(more);
    onTap(more->get("Button_moreInfo"), [this] { addModalUI(make<UI_levelTable>(building)); });
}

void UI_wall::updateTraps()
{
    // A kind without a cell, one that the trap table does not list, is skipped.
    for (const auto& [sid, number] : player.trapManager->getTraps())
        if (const auto label = numbers.find(sid); label != numbers.end()) label->second->setText(number);

    const std::int64_t defence = player.trapManager->getWallDefense();
    const std::int64_t capacity = player.trapManager->getTrapUpLimit();
    label("Label_defence").setText(vq::format("%d/%d", defence, capacity));
    widget<ProgressBar>("ProgressBar_defence").setShare(defence, capacity);
}

void UI_wall::updateWork()
{
    const CdInfo& work = player.cdBox->getCDInfo(CDTYPE::TRAP);
    // The sid is looked up only while time is left; otherwise the strip gets an empty text.
    const TrapRow* trap = work.cd > 0 ? game.data.trap.bySid(work.sid) : nullptr;
    Node& strip = widget("Panel_work");
    showWork(strip, CDTYPE::TRAP, trap ? vq::format("%s x%d", trap->name, work.number) : std::string());
    ListView& traps = list("ListView_traps");       // has the strip's room while nothing is being built
    // The strip's visibility is read after showWork(), which is given the current work. With the
    // list at y 100, a strip at 500 leaves a height of 400, and a top of 600 without the strip
    // gives 500.
    const double end = strip.visible() ? strip.position().y : top;
    // The size is set only when it differs, since this runs on every heartbeat.
    if (const double height = end - traps.position().y; height != traps.size().height) traps.setSize(traps.size().width, height);
}

void UI_wall::heartbeat(double dt)
{
    UI::heartbeat(dt);
    updateWork();
    updateTraps();
}
