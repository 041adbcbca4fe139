/*
 * Chooses the buttons for a tapped tile by what stands on it and whose it is, then lets the base
 * menu show them. The slotsOf functions only build a table of captions, actions and enabled flags;
 * onShow stores the tile, turns the table into handlers and opens the menu. Those handlers, the
 * bookmark star and the move panel work on the stored tile, so it has to be set before they can be
 * used. The tutorial's menu has fixed slots instead and needs no tile.
 */
#include "ui/bigMap/popmenuMap.h"

#include "dataMgr/guide.h"
#include "game.h"
#include "player.h"
#include "ui/bigMap/addBookMark.h"
#include "ui/bigMap/mapActions.h"
#include "ui/guide/guideSteps.h"
#include "ui/guide/guideUnion.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"
#include "vq/uiHelper.h"

using namespace engine;
using globalData::ARMY_BELONG;

namespace {

// A plain function pointer is enough, since the actions in mapActions share one signature and get
// the menu and the tile at the tap.
struct Slot {
    int caption = 0;                                    // 0: none
    void (*act)(UI&, const TileInfo&) = nullptr;
    bool enabled = true;
};
using Slots = std::array<Slot, 5>;

void moveCityHere(UI& menu, const TileInfo&)
{
    // Gives the member function the signature of a slot. The cast holds because onShow of
    // UI_PopmenuMap passes itself as the menu.
    static_cast<UI_PopmenuMap&>(menu).moveCityHere();
}

Slots slotsOfGround(const TileInfo& tile)
{
    using namespace mapActions;
    // In the kingdom where the city stands, the move is confirmed on the panel over the tile and
    // armies can occupy. Elsewhere both buttons lead to the teleport dialog, each with its own
    // condition.
    if (isMyKingdom(tile)) return {{{12002, moveCityHere, maySettle(tile)}, {}, {}, {}, {12003, occupy, mayOccupy(tile)}}};
    return {{{12002, moveCity, mayMoveCity(tile)}, {}, {}, {}, {12019, changeKingdom, mayChangeKingdom(tile)}}};
}

Slots slotsOfCity(const TileInfo& tile)
{
    using namespace mapActions;
    // From another kingdom the hostile buttons are grey, but the lord's profile can still be
    // opened.
    const bool near = isMyKingdom(tile);
    switch (globalData::getArmyBelong(tile.objInfo->id, tile.objInfo->unionID)) {
    case ARMY_BELONG::ME: return {{{12004, profile}, {}, {12005, boosts}, {}, {12006, enterCity}}};
    case ARMY_BELONG::ALLIANCE: return {{{12007, profile}, {}, {12008, reinforce}, {}, {12009, resourceAid}}};
    default: return {{{12010, profile}, {12011, scout, near}, {}, {12012, rally, near}, {12013, attack, near}}};
    }
}

Slots slotsOfField(const TileInfo& tile)
{
    using namespace mapActions;
    // Nobody gathers here, so there is no owner to ask about; the tests below need armyInfo.
    if (!tile.armyInfo) return {{{12014, information}, {}, {}, {}, {12003, gather, isMyKingdom(tile)}}};
    switch (globalData::getArmyBelong(tile.armyInfo->pid, tile.armyInfo->unionID)) {
    case ARMY_BELONG::ME: return {{{12015, ownGathering}, {}, {}, {}, {12016, recall}}};
    case ARMY_BELONG::ALLIANCE: return {{{12010, profile}, {}, {}, {}, {12014, information}}};
    default: return {{{12010, profile}, {12011, scout}, {}, {12014, information}, {12013, attack}}};
    }
}

Slots slotsOfCamp(const TileInfo& tile)
{
    using namespace mapActions;
    switch (globalData::getArmyBelong(tile.armyInfo->pid, tile.armyInfo->unionID)) {
    case ARMY_BELONG::ME: return {{{12010, profile}, {}, {}, {}, {12016, recall}}};
    // A lone button takes slot 3 and leaves the others empty.
    case ARMY_BELONG::ALLIANCE: return {{{}, {}, {12010, profile}, {}, {}}};
    default: return {{{12010, profile}, {}, {12011, scout}, {}, {12013, attack}}};
    }
}

Slots slotsOf(const TileInfo& tile)
{
    using namespace mapActions;
    switch (tile.type()) {
    case MapObject::CITY: return slotsOfCity(tile);
    case MapObject::POOL: return slotsOfField(tile);
    case MapObject::CAMP: return slotsOfCamp(tile);
    case MapObject::FORTRESS:
        // Information and titles can be opened at any time, the three hostile buttons only during
        // the battle.
        return {{{12014, information}, {12011, scout, battleRuns()}, {12012, rally, battleRuns()}, {12013, attack, battleRuns()},
                 {12017, kingTitles}}};
    // Empty ground ends up here. A boss does not, because onShow opens his dialog before it asks
    // for slots.
    default: return slotsOfGround(tile);
    }
}

}  // namespace

// The base is built first, so the holder exists by now. As its child, the move panel follows the
// tile and the zoom like the buttons do.
UI_PopmenuMap::UI_PopmenuMap(Node& mapLayer) : MapMenu(&mapLayer), movePanel(make<UI_moveCityPanel>(*holder))
{
    addChildUI(movePanel);
    onTap(content->get("Image_star"), [this] { addModalUI(make<UI_addBookMark>(tileInfo.position, serverName)); });
}

void UI_PopmenuMap::onShow(const TileInfo& tile, Vec point, const std::string& kingdom)
{
    // Comes before the test below, so that a tap also puts away a move panel left over from the
    // last tile.
    movePanel->hide();
    // A tap on another tile while the menu is open just closes it; the next tap opens it there.
    if (isShow) return hide();
    tileInfo = tile;
    serverName = kingdom;
    vq::uiHelper::playSound("bigMap.wav");
    // The stored tile has to be set already, as it is what the dialog gets. The menu itself stays
    // closed.
    if (tile.type() == MapObject::BOSS) return mapActions::boss(*this, tileInfo);
    content->get<Label>("Label_position").setText(vq::format(vq::lang::getStrByID(12001), tile.position.x, tile.position.y));
    showField();
    const Slots slots = slotsOf(tileInfo);
    for (int i = 0; i < std::ssize(slots); ++i) {
        const Slot& each = slots[static_cast<std::size_t>(i)];
        // An empty slot has a null action, but setSlot returns at caption 0 before it sets a
        // handler, so null is never called.
        setSlot(i + 1, each.caption, [this, act = each.act] { act(*this, tileInfo); }, each.enabled);
    }
    // The border blinks on empty ground only.
    open(point, tile.type() == MapObject::NOTHING);
}

// The position bar also tells how much is left in a field.
void UI_PopmenuMap::showField()
{
    const ResourcesRow* field = tileInfo.type() == MapObject::POOL ? game.data.resources.bySid(tileInfo.objInfo->sid) : nullptr;
    // growth serves as an index into resType, so a value below 0 or past its end hides the amount
    // instead of reading outside the table.
    const bool known = field && field->growth >= 0 && field->growth < std::ssize(GameData::resType);
    Node& amount = content->get("Panel_resource");
    amount.setVisible(known);
    if (!known) return;
    amount.get<Label>("Label_resource").setText(tileInfo.objInfo->resNum);
    const std::string resource(GameData::resType[static_cast<std::size_t>(field->growth)]);
    amount.get<Image>("Image_resource").setImage(config.dirUI.common + resource + ".png");
}

UI_guidePopmenuMap::UI_guidePopmenuMap(Node& mapLayer) : MapMenu(&mapLayer)
{
    constexpr int reinforcing = 2007;
    // The slots never change, so they are set once here. Those without an action merely close the
    // menu when tapped.
    setSlot(1, 12007);
    setSlot(2, 0);
    setSlot(3, 12008, [this] {
        // The page is added before the tutorial moves on, so it is already there when the next
        // step begins.
        addUI(make<UI_guideReinforce>());
        player.guide->stepEx({reinforcing});
    });
    setSlot(4, 0);
    setSlot(5, 12009);
    for (const char* unknown : {"Panel_position", "Panel_resource"}) content->get(unknown).setVisible(false);
    // Ties the tutorial's step to the button that fulfils it.
    guideSteps(*this, {{{reinforcing}, slot(3)}});
}

void UI_guidePopmenuMap::onShow(Vec point)
{
    if (isShow) hide();
    else open(point, true);
}
