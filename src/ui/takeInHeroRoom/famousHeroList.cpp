/*
 * Shows the lands with the number of famous heroes in each and, after a tap, the roll of one land.
 * The roll asks the server for its heroes and rebuilds its cells from the reply: first those with
 * an auction to come, then the owned ones, then the rest of the land's table rows in a dark tint.
 * Countdowns tick in the heartbeat, and one that runs out fetches the roll again, so the list
 * moves on without the player's doing.
 */
#include "ui/takeInHeroRoom/famousHeroList.h"

#include "dataMgr/serverMgr.h"
#include "game.h"
#include "player.h"
#include "playerData/lordName.h"
#include "ui/takeInHeroRoom/famousHeroInfo.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/tables/heroRows.h"
#include "vq/tables/systemRows.h"
#include "vq/text.h"

#include <algorithm>
#include <set>

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr int lands[] = {112401, 112402, 112403, 112404};       // their names, in the layout's order
constexpr Color famous{247, 204, 9}, unseen{51, 46, 46};
}

UI_famousHeroList::UI_famousHeroList()
{
    openPlain("famousHeroList.json");
    for (std::size_t i = 0; i < std::size(lands); ++i) {
        Node& panel = widget("Panel_land" + std::to_string(i + 1));
        panel.get<Label>("Label_land").setText(getStrByID(lands[i]));
        // The detail is added beside root, not inside it, so hiding root clears the place without
        // hiding the detail too.
        onTap(panel.get("Image_bg"), [this, i] {
            root->setVisible(false);
            addChildUI(make<UI_famousHeroListDetail>(lands[i]));
        });
    }
    // The reply handler holds a Ref to the screen, since the player may have left it before the
    // answer comes.
    vq::sendOperation(15, 8, Record::object(), [this, alive = Ref<UI>(this)](const Record& reply) {
        if (vq::num(reply, "result", -1) != 0) return;
        for (std::size_t i = 0; i < std::size(lands); ++i)
            widget("Panel_land" + std::to_string(i + 1)).get<Label>("Label_count").setText(vq::format(getStrByID(6043), vq::num(vq::at(reply, "num"), i)));
    });
}

UI_famousHeroListDetail::UI_famousHeroListDetail(int land_) : land(land_)
{
    constexpr int perRow = 4;
    openPlain("famousHeroListDetail.json");
    label("Label_title").setText(getStrByID(land) + getStrByID(6011));
    cells.emplace(list("ListView_heroes"), "famousHeroCell.json", perRow);
    fetch();
}

void UI_famousHeroListDetail::fetch()
{
    vq::sendOperation(15, 7, {{"loc", land}, {"index", 0}}, [this, alive = Ref<UI>(this)](const Record& reply) {
        if (vq::num(reply, "result", -1) == 0) show(reply);
    });
}

void UI_famousHeroListDetail::show(const Record& reply)
{
    // The countdowns point at the cells of the previous reply, so both are emptied together;
    // otherwise the heartbeat would go on writing into cells that are no longer listed.
    cells->clear();
    coming.clear();
    const Record &soon = vq::at(reply, "heroS"), &owned = vq::at(reply, "hero");
    addComing(soon);
    addOwned(owned);

    std::set<std::int64_t> known{1001, 1002};       // the heroes of new players are not famous
    // Ids from both lists are taken from the raw reply. A hero whose auction seconds are 0 gets no
    // cell in addComing, yet counts as known and is not shown as unseen either.
    for (const Record* heroes : {&soon, &owned})
        for (const Record& hero : *heroes) known.insert(vq::num(hero, std::size_t{0}));
    for (const HeroRow& hero : game.data.hero)
        if (hero.land == land && !known.contains(hero.sid)) addCell(hero).get("Image_head").setTint(unseen);
}

void UI_famousHeroListDetail::addComing(const Record& heroes)
{
    for (const Record& each : heroes) {
        const HeroRow* hero = game.data.hero.bySid(vq::num(each, std::size_t{0}));
        const std::int64_t seconds = vq::num(each, 1);
        if (!hero || seconds <= 0) continue;
        Node& cell = addCell(*hero);
        cell.get<Label>("Label_name").setTextColor(famous);
        cell.get("Image_auction").setVisible(true);
        coming.push_back({EndTime::in(seconds), Ref<Node>(&cell)});
    }
    // Writes the remaining times at once, so that the new cells don't stand without them until the
    // next frame.
    heartbeat(0);
}

void UI_famousHeroListDetail::addOwned(const Record& heroes)
{
    for (const Record& each : heroes) {
        const HeroRow* hero = game.data.hero.bySid(vq::num(each, std::size_t{0}));
        if (!hero) continue;
        const std::string owner = lordName(vq::text(each, 3), vq::text(each, 2));
        const ServerListRow* kingdom = player.serverMgr->getServerBySid(vq::num(each, 4));
        // A kingdom that the server list doesn't have is shown by its number as the reply gives
        // it.
        const std::string place = vq::format(getStrByID(6045), kingdom ? kingdom->name : vq::text(each, 4));
        Node& cell = addCell(*hero, vq::format(getStrByID(6044), owner) + "     " + place);
        cell.get<Label>("Label_name").setTextColor(famous);
        cell.get<Label>("Label_text").setText(owner + "\n" + place);
    }
}

Node& UI_famousHeroListDetail::addCell(const HeroRow& hero, const std::string& position)
{
    Node& cell = cells->add();
    cell.get<Image>("Image_head").setImage(config.dirUI.headPicture(hero.sid));
    cell.get<Label>("Label_name").setText(hero.name);
    onTap(cell.get("Image_head"), [this, &hero, position] { addUI(make<UI_famousHeroInfo>(hero, position)); });
    return cell;
}

void UI_famousHeroListDetail::heartbeat(double dt)
{
    UI::heartbeat(dt);
    for (const Countdown& each : coming)
        each.cell->get<Label>("Label_text").setText(getStrByID(6055) + "\n" + vq::datetime::strTime(each.begins.left()));
    // Finished countdowns are erased before the fetch, so several that end in the same frame cause
    // one request, and the next frames don't repeat it while the reply is under way.
    if (std::erase_if(coming, [](const Countdown& each) { return each.begins.over(); }) > 0) fetch();
}
