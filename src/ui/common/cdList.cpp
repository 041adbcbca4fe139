/*
 * Keeps a strip of rows in step with the player's running countdowns and marching armies. Each
 * heartbeat and each start message runs update(), which collects the keys that should show, drops
 * the other rows, builds what is new and refreshes the rest. A finished countdown or a march
 * message goes through forget() first, so that the rows of that kind are built anew. The map
 * `rows` and the list view hold the same rows in the same order, so a change to one must be made
 * to the other.
 */
#include "ui/common/cdList.h"

#include "config.h"
#include "dataMgr/marchMgr.h"
#include "game.h"
#include "obj/alliance/alliance.h"
#include "obj/cdBox.h"
#include "player.h"
#include "ui/common/countdown.h"
#include "ui/item/armySpeedItem.h"
#include "ui/item/speedItem.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"
#include "vq/text.h"
#include "vq/uiEffect.h"

#include <algorithm>
#include <set>

using namespace engine;
using vq::lang::getStrByID;

namespace {

constexpr int askForHelp = 3142, speedUp = 3143;
// It also ends the loop over kinds in update(), so a kind numbered above KILLHERO_BUFF would not
// be listed and could clash with the marches.
constexpr int march = CDTYPE::KILLHERO_BUFF + 1;      // the rows of armies come behind those of all countdowns

// makeRow() and refresh() also call this with the id 0 of a plain countdown and take null to mean
// "no march", so no army may have the id 0.
const ArmyInfo* marching(std::int64_t id)           // none: its time is over
{
    const ArmyInfo* army = player.marchMgr->getArmy(id);
    return army && army->tEnd > player.getServerTime() ? army : nullptr;
}

// Only a gathering army has a field to name, found by its `name2`. Without such a row the text
// falls back to the position of its end point.
std::string whereTo(const ArmyInfo& army)
{
    const bool gathers = army.marchType == globalData::ARMY_TYPE::SOURCE_ING;
    const ResourcesRow* field = gathers ? game.data.resources.bySid(army.name2) : nullptr;
    return field ? field->name : player.serverMgr->formatMyServerPosition(army.pEnd, true);
}

}  // namespace

UI_cdList::UI_cdList()
{
    openPlain("cdList.json");
    ListView& rowList = list("ListView_cd");
    pattern = rowList.takeTemplate("Panel_row");
    // The places and sizes must be read before the first update(): arrange() moves and resizes
    // these same widgets and measures from the stored values each time.
    listPlace = rowList.position();
    oneRow = rowList.size();
    foldPlace = widget("Button_fold").position();
    onTap("Button_fold", [this] {
        folded = !folded;
        arrange();
    });
    listen<MSG::CD_STARTED>([this] { update(); });
    listen<MSG::CD_FINISHED>([this](const CdNews& ended) { forget(ended.cdType); });
    // The key of an army stays the same when its march changes, while icon and caption are set in
    // makeRow() alone. So all march rows are dropped and made again.
    listen<MSG::MARCH_MANAGER>([this] { forget(march); });
    update();
}

void UI_cdList::heartbeat(double)
{
    update();
}

void UI_cdList::update()
{
    std::set<Key> running;
    for (int kind = CDTYPE::BUILD; kind < march; ++kind)
        if (CdBox::canVisible(kind) && player.cdBox->getCD(kind) > 0) running.emplace(kind, 0);
    for (const auto& [id, army] : player.marchMgr->getFieldArmy())
        if (marching(id)) running.emplace(march, id);

    const auto over = [&](const auto& row) { return !running.contains(row.first); };
    // The list goes first, because the map entry holds the row that has to be taken out of it.
    for (const auto& row : rows)
        if (over(row)) list("ListView_cd").remove(row.second);
    std::erase_if(rows, over);
    for (const Key& key : running) {
        const auto [row, isNew] = rows.try_emplace(key);
        if (isNew) {
            row->second = makeRow(key);
            // The place in the sorted map is the place in the list. With rows for kinds 1 and 3, a
            // new kind 2 has distance 1 and goes between them.
            list("ListView_cd").insert(static_cast<std::size_t>(std::distance(rows.begin(), row)), row->second);
        }
        refresh(key, *row->second);
    }
    arrange();
}

void UI_cdList::forget(int kind)
{
    std::erase_if(rows, [&](const auto& row) {
        if (row.first.first != kind) return false;
        list("ListView_cd").remove(row.second);
        return true;
    });
    update();
}

Ref<Node> UI_cdList::makeRow(const Key& key)
{
    constexpr int kindNames = 3100;
    const auto& [kind, id] = key;
    const ArmyInfo* army = marching(id);
    Ref<Node> row = pattern->clone();
    row->get<Image>("Image_icon").setImage(army ? MarchMgr::getMarchIcon(army->marchType) : CdBox::getIconFile(kind));
    Label& caption = row->get<Label>("Label_name");
    const std::string name = getStrByID(kindNames + kind), more = army ? std::string() : player.cdBox->getDescInfo(kind);
    // An army shows its march type and goal, a countdown its description and name, or the name
    // alone when there is no description.
    if (army) vq::uiEffect::setLabelAni(caption, MarchMgr::getMarchListType(army->marchType), whereTo(*army));
    else if (more.empty()) caption.setText(name);
    else vq::uiEffect::setLabelAni(caption, more, name);

    auto& button = row->get<Button>("Button_speed");
    button.setCaption(getStrByID(speedUp));
    // Decided once for the life of the row; refresh() leaves a disabled button as it is.
    button.setEnabled(army ? globalData::ARMY_FUNC(army->marchType).speedup : CdBox::canSpeed(kind));
    // The key is captured by value, since the handler outlives the set in update() that `key`
    // refers to.
    onTap(button, [this, key, &button] { tapped(key, button); });
    return row;
}

void UI_cdList::refresh(const Key& key, Node& row)
{
    const auto& [kind, id] = key;
    // An army that runs from 100 to 400 has 150 of 300 left at 250, so its bar stands at half.
    // Marches know no help, hence the early return.
    if (const ArmyInfo* army = marching(id)) {
        showTimeLeft(row, army->tEnd - player.getServerTime(), army->tEnd - army->tStart);
        return;
    }
    showCountdown(row, kind);
    auto& button = row.get<Button>("Button_speed");
    if (!button.enabled()) return;
    const bool help = player.cdBox->canHelp(kind);
    button.setImage(config.dirUI.common + (help ? "button_yellow.png" : "button_blue.png"));
    button.setCaption(getStrByID(help ? askForHelp : speedUp));
    row.get<Image>("ProgressBar_countdown").setImage(config.dirUI.common +
                                                     (help ? "progress_cdList_yellow.png" : "progress_cdList.png"));
}

void UI_cdList::tapped(const Key& key, Button& button)
{
    const auto& [kind, id] = key;
    if (kind == march) return addUI(make<UI_armySpeedItem>(id));
    // canHelp() is asked again at the tap, so the act follows the state of that moment and not the
    // caption last drawn.
    if (!player.cdBox->canHelp(kind)) return addUI(make<UI_speedItem>(kind));
    Alliance::requestHelp(kind, [](int asked) { player.cdBox->help(asked); }, {}, showLoading(&button));
}

// The list grows downwards from its one row, and the button to fold it goes along.
void UI_cdList::arrange()
{
    constexpr std::size_t most = 2;
    constexpr int moreRows = 3148, foldRows = 3149;
    const std::size_t count = rows.size(), shown = folded ? std::min(count, most) : count;
    // At least one row high, so that an empty list, which is hidden, does not get a negative shift
    // below.
    const double height = oneRow.height * static_cast<double>(std::max<std::size_t>(shown, 1));
    ListView& rowList = list("ListView_cd");
    // y grows upwards, so the strip is lowered by what it gains in height. With rows of 60 and
    // five of them folded, two show: the height is 120 and the shift 60 times the list's scale.
    const Vec down{0, (height - oneRow.height) * rowList.scaleY()};
    rowList.setVisible(count > 0);
    rowList.setPosition(listPlace - down);
    rowList.setSize(oneRow.width, height);
    auto& button = widget<Button>("Button_fold");
    button.setVisible(count > most);
    button.setPosition(foldPlace - down);
    // Folded, the caption counts the hidden rows: 3 when two of five show.
    button.setCaption(folded ? vq::format(getStrByID(moreRows), count - shown) : getStrByID(foldRows));
}
