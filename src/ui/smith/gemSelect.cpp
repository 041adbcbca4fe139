/*
 * Lists the player's gems, lets one be chosen and asks to embed it in the given socket. choose
 * stores the gem and enables the button; the reply to embed updates the piece and the stock, then
 * tells other pages.
 */
#include "ui/smith/gemSelect.h"

#include "dataMgr/equipBag.h"
#include "player.h"
#include "vq/lang.h"

using vq::lang::getStrByID;

UI_gemSelect::UI_gemSelect(std::int64_t equipId_, int socket_) : equipId(equipId_), socket(socket_)
{
    openPopup("gemSelect.json", getStrByID(3508));
    label("Label_info").setText(getStrByID(3510));
    cells.emplace(list("ListView_gems"), [this](Node& cell, std::int64_t sid) { onTap(cell, [this, sid] { choose(sid); }); },
                  "gemCell.json", 5);
    cells->show(Goods::GEMS);
    setEnabled("Button_embed", false);
    onTap("Button_embed", [this] { embed(); });
    onTap("Button_close", [this] { close(); });
}

void UI_gemSelect::heartbeat(double dt)
{
    UI::heartbeat(dt);
    if (!player.equipBag->getEquipById(equipId)) close();       // a heart has taken it
}

void UI_gemSelect::choose(std::int64_t gem)
{
    chosen = gem;
    cells->choose(gem);
    setEnabled("Button_embed", true);
    // `gem` must have a gem row, as gemOf is dereferenced unchecked; the sids come from cells
    // listed as GEMS.
    label("Label_info").setText(goodOf(gem).name + "\n" + gemBonusText(*gemOf(gem), ": "));
}

void UI_gemSelect::embed()
{
    // Socket 3 becomes place 2, both in the request and in `gems`.
    const auto place = static_cast<std::size_t>(socket - 1);
    operate(&widget("Button_embed"), 7, 6, {{"id", equipId}, {"loc", place}, {"sid", chosen}}, [this, place](const Record&) {
        // Looked up again, since the piece may have gone while the request was under way.
        if (Equip* equip = player.equipBag->getEquipById(equipId)) equip->gems.at(place) = chosen;
        player.expendItem(chosen, 1);
        vq::sendMsg<MSG::EQUIPMENT_CHANGE>();
        close();
    });
}
