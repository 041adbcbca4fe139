/*
 * Shows a piece of equipment with its sockets and bonuses, and leads to filling a socket, emptying
 * one or taking the piece apart. The page holds just the id and looks the piece up at each use.
 * Changes are announced with EQUIPMENT_CHANGE, on which refresh rebuilds the whole page. Once the
 * piece is gone, refresh does nothing and the next heartbeat closes the page.
 */
#include "ui/smith/gemEmbed.h"

#include "dataMgr/equipBag.h"
#include "game.h"
#include "player.h"
#include "playerData/equipBonuses.h"
#include "ui/common/equipTile.h"
#include "ui/item/boxItem.h"
#include "ui/item/removeGemItem.h"
#include "ui/msgBox/msgBox.h"
#include "ui/smith/gemMaterialInfo.h"
#include "ui/smith/gemSelect.h"
#include "ui/smith/goodsCells.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

UI_gemEmbed::UI_gemEmbed(std::int64_t equipId_) : equipId(equipId_)
{
    openPage("gemEmbed.json", getStrByID(3501));
    sockets.emplace(list("ListView_sockets"), "gemSocket.json");
    // Taken out of the list before the first refresh, which clears that list and clones this
    // pattern for its lines.
    bonusPattern = list("ListView_bonuses").takeTemplate("Panel_bonus");
    onTap("Button_takeApart", [this] {
        const MsgBoxTexts texts{getStrByID(3516), getStrByID(3517), getStrByID(2401), getStrByID(2412)};
        // `alive` holds the page while the question is open, since heartbeat may close it in the
        // meantime.
        addModalUI(make<UI_warningMsgBox>(texts, [this, alive = Ref<UI>(this)] { takeApart(); }));
    });
    onTap("Button_get", [this] { addUI(make<UI_boxItem>(UI_boxItem::GEMS)); });
    listen<MSG::EQUIPMENT_CHANGE>([this] { refresh(); });
    refresh();
}

void UI_gemEmbed::heartbeat(double dt)
{
    UI::heartbeat(dt);
    if (!piece()) close();                          // a heart has taken it
}

Equip* UI_gemEmbed::piece() const
{
    return player.equipBag->getEquipById(equipId);
}

void UI_gemEmbed::refresh()
{
    const Equip* equip = piece();
    if (!equip) return;
    widget("Panel_tile").removeAllChildren();
    widget("Panel_tile").addChild(makeEquipTile(*equip));
    if (const EquipRow* design = game.data.equip.bySid(equip->sid)) {
        label("Label_name").setText(design->name);
        label("Label_mustLv").setText(vq::format(getStrByID(3503), design->mustLv));
        label("Label_desc").setText(design->desc);
    }
    sockets->clear();
    // Sockets count from 1 here and in the boxes opened from them; addSocket subtracts 1 to index
    // `gems`.
    for (int socket = 1; socket <= std::ssize(equip->gems); ++socket) addSocket(*equip, socket);

    auto& lines = list("ListView_bonuses");
    lines.clear();
    // Comes after the sockets are added, because the height depends on their first row.
    followSockets(lines);
    const Ref<Node> level = bonusPattern->clone();
    level->get<Label>("Label_attribute").setText(getStrByID(3507));
    level->get<Label>("Label_bonus").setText(equip->lv);
    lines.append(level);
    // The design's own bonuses come first, then those of the gems, both below the level line.
    for (const auto& bonuses : {designBonuses(*equip), gemBonuses(*equip)})
        addBonuses(lines, *bonusPattern, bonuses);
}

// The sockets take less of their place on a tall screen.
void UI_gemEmbed::followSockets(ListView& lines)
{
    constexpr double distance = 10;
    ListView& above = list("ListView_sockets");
    above.arrange();
    const Node* row = above.item(0);
    if (!row) return;
    // The lower edge of the first row, with y growing upwards. For a list at y 300, 200 high, with
    // a row of 120 at scale 1, that is 380; bonuses starting at y 40 then get a height of 380 - 10
    // - 40 = 330. Without a row the height stays as it was.
    const double lowest = above.position().y + above.size().height - row->size().height * row->scaleY();
    lines.setSize(lines.size().width, lowest - distance - lines.position().y);
}

void UI_gemEmbed::addSocket(const Equip& equip, int socket)
{
    constexpr int freeColour = 2;
    const std::int64_t sid = equip.gems[static_cast<std::size_t>(socket - 1)];
    const Good gem = sid > 0 ? goodOf(sid) : Good();
    Node& cell = sockets->add();
    showGood(cell, gem);
    // showGood hides the frame for an empty place, but a free socket still shows one, so this must
    // follow it. The same goes for the name set below.
    cell.get("Image_frame").setVisible(true);
    cell.get("Panel_level").setVisible(static_cast<bool>(gem));
    auto& button = cell.get<Button>("Button_gem");
    if (gem) {
        cell.get<Label>("Label_level").setText(gem.quality);
        onTap(cell.get("Image_good"), [this, sid] { showGoodInfo(*this, sid); });
        button.setImage(config.dirUI.common + "button_yellow.png");
    } else {
        cell.get<Image>("Image_frame").setImage(qualityFrame(freeColour));
        cell.get<Label>("Label_name").setText(getStrByID(3504));
    }
    button.setCaption(getStrByID(gem ? 3506 : 3505));
    // `filled` is fixed when the cell is built; the refresh after a change builds new cells with
    // new handlers.
    onTap(button, [this, socket, filled = static_cast<bool>(gem)] { filled ? takeOut(socket) : putIn(socket); });
}

void UI_gemEmbed::putIn(int socket)
{
    const Equip* equip = piece();
    const EquipRow* design = equip ? game.data.equip.bySid(equip->sid) : nullptr;
    // A timed design takes no gems: the player is told so and no selection opens.
    if (design && isTimed(*design))
        UI_msgBox::tell(*this, 6034, 3519);
    else
        addModalUI(make<UI_gemSelect>(equipId, socket));
}

void UI_gemEmbed::takeOut(int socket)
{
    // The box gets a callback that sends the message, which brings this page up to date after the
    // removal.
    if (const Equip* equip = piece())
        addUI(make<UI_removeGemItem>(*equip, socket, [] { vq::sendMsg<MSG::EQUIPMENT_CHANGE>(); }));
}

void UI_gemEmbed::takeApart()
{
    operate(&widget("Button_takeApart"), 7, 3, {{"id", equipId}}, [this](const Record& reply) {
        const std::int64_t rest = vq::num(reply, "sid");
        player.equipBag->destory(equipId);
        // A sid of 0 means that nothing was left over, and nothing is added to the items.
        if (rest > 0) player.addItem(rest, 1);
        showGoodInfo(*this, rest);
        vq::sendMsg<MSG::EQUIPMENT_CHANGE>();
        close();
    });
}
