/*
 * Fills a scrolling list with one row for each gift, cloned from a pattern and filled from a
 * GiftState snapshot. The alliance's rows stand at the front of both the list view and the vector
 * of rows, counted by unionGiftNum. The rows behind them are torn down and rebuilt whenever one of
 * the gift messages arrives. Each row keeps the function that produced its state, so the heartbeat
 * can ask again and refresh the time without a rebuild. The list view, the vector and the count
 * must change together, because an index in one stands for a place in the other.
 */
#include "ui/gift/giftPerson.h"

#include "dataMgr/mansionUpgradeGift.h"
#include "dataMgr/noviceGiftMgr.h"
#include "dataMgr/onlineGift.h"
#include "dataMgr/signinMgr.h"
#include "game.h"
#include "obj/alliance/unionDataUse.h"
#include "player.h"
#include "ui/common/grid.h"
#include "ui/gift/monthGift.h"
#include "ui/gift/onlineGift.h"
#include "ui/gift/signin.h"
#include "ui/union/openUnionGift.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

constexpr Color red{150, 2, 2}, green{29, 109, 4}, brown{81, 47, 14};
constexpr int received = 4001;

// Touches the state label alone. Picture, caption and button stay as makeRow set them, so a change
// in those needs a new row.
void showState(Node& row, const GiftState& gift)
{
    auto& state = row.get<Label>("Label_time");
    state.setText(gift.state);
    state.setTextColor(gift.good ? green : red);
}

}  // namespace

UI_giftPerson::UI_giftPerson()
{
    openPage("giftUi.json", getStrByID(8121));
    ListView& gifts = list("ListView_giftList");
    // The patterns must leave the list before the first rows are made, since makeRow, addDays and
    // addContents copy them.
    dayPattern = gifts.takeTemplate("Panel_day");
    thingPattern = gifts.takeTemplate("Panel_thing");
    rowPattern = gifts.takeTemplate("Stack_gift");

    setOtherGift();
    setUnionGift();
    // This may bring gifts that the call above has already listed; sidTbl keeps them from getting
    // a second row.
    untilRemoved(std::make_shared<UnionDataUse>()).prepare(dirtyType::UNIONGIFT, [this] { setUnionGift(); });
    const auto changed = [this] { setOtherGift(); };
    listen<MSG::SIGN_IN>(changed);
    listen<MSG::ONLINE_GIFT>(changed);
    listen<MSG::UPGRADEGIFT_GET>(changed);
    listen<MSG::NOVICE_GIFT>(changed);
    listen<MSG::MONTH_GIFT>(changed);
}

// Times run on; a gift of the alliance that nobody took in time goes.
void UI_giftPerson::heartbeat(double dt)
{
    UI::heartbeat(dt);
    // Runs backwards because erasing shifts the rows behind: when row 1 goes, the former row 2
    // takes its place and has already been visited.
    for (std::size_t i = rows.size(); i-- > 0;) {
        const GiftState gift = rows[i].state();
        // A row behind the alliance's is never removed here, even if its state turns to NEVER; the
        // next setOtherGift drops it.
        if (gift.group != GiftState::NEVER || i >= unionGiftNum) {
            showState(*rows[i].node, gift);
            continue;
        }
        list("ListView_giftList").remove(rows[i].node.get());
        rows.erase(rows.begin() + static_cast<std::ptrdiff_t>(i));
        // Without this the first of the other gifts would count as the alliance's, and
        // setOtherGift would leave it standing.
        --unionGiftNum;
    }
}

// --- rows

UI_giftPerson::Row UI_giftPerson::makeRow(const StateFn& state, std::function<void(Node&)> press)
{
    const GiftState now = state();
    const Ref<Node> row = rowPattern->clone();
    row->get<Image>("Image_icon").setImage(now.picture);
    row->get<Label>("Label_title").setText(now.title);
    row->get<Label>("Label_desc").setText(now.desc);
    row->get<Label>("Label_timeTitle").setText(now.caption);
    showState(*row, now);
    auto& button = row->get<Button>("Image_getBtn");
    // An empty caption means that there is nothing to press, so the button is hidden instead of
    // shown blank.
    button.setVisible(!now.button.empty());
    button.setCaption(now.button);
    button.setEnabled(now.enabled);
    onTap(button, [press = std::move(press), &button] { press(button); }, "buy.wav");
    return {row, state};
}

// New ones go on top. The alliance lists them from the last to the first.
void UI_giftPerson::setUnionGift()
{
    for (const UnionGift& gift : player.getAlliance()->getUnionGift()) {
        // The order of the two tests matters: an unclaimable gift is not entered in sidTbl and can
        // still get a row later. An entered id stays there after its row has gone, so an opened
        // gift does not come back.
        if (!gift.claimable(player.getServerTime()) || !sidTbl.insert(gift.id).second) continue;
        // The state function owns a copy of the gift and does not depend on the alliance's list.
        // Each insertion goes to the front, so gifts met as A, B, C end up as C, B, A.
        rows.insert(rows.begin(), makeRow([gift] { return unionGift(gift); }, [this, id = gift.id](Node& button) { openUnion(button, id); }));
        list("ListView_giftList").insert(0, rows.front().node);
        ++unionGiftNum;
    }
}

void UI_giftPerson::setOtherGift()
{
    struct Kind {
        GiftState (*state)();
        std::function<void(Node& button)> press;
        void (UI_giftPerson::*more)(Node& row);     // what stands below its first lines
    };
    // Inside a group the order of this table decides. With the sign-in LATER, the monthly card NOW
    // and the online gift SOON, the list shows card, online gift, sign-in.
    const Kind kinds[] = {{signGift, [this](Node&) { addUI(make<UI_signin>()); }, nullptr},
                          {monthGift, [this](Node&) { addUI(make<UI_monthGift>()); }, nullptr},
                          {noviceGift, [](Node&) {}, &UI_giftPerson::addDays},
                          {onlineGift, [this](Node&) { addModalUI(make<UI_onlineGift>()); }, nullptr},
                          {upgradeGift, [this](Node& button) { takeUpgrade(button); }, &UI_giftPerson::addContents}};
    ListView& shown = list("ListView_giftList");
    // Takes rows from the back until only the alliance's remain, so their nodes and places are
    // untouched.
    for (; rows.size() > unionGiftNum; rows.pop_back()) shown.remove(rows.back().node.get());
    // NEVER is absent from these groups, and that alone keeps such gifts out of the list.
    for (const auto group : {GiftState::NOW, GiftState::SOON, GiftState::LATER}) {
        for (const Kind& kind : kinds) {
            if (kind.state().group != group) continue;
            rows.push_back(makeRow(kind.state, kind.press));
            if (kind.more) (this->*kind.more)(*rows.back().node);
            shown.append(rows.back().node);
        }
    }
}

// --- the first fourteen days, a week of them

void UI_giftPerson::addDays(Node& row)
{
    constexpr int week = 7, perRow = 4;
    const NoviceGiftMgr& gifts = *player.noviceGiftMgr;
    // The seventh day belongs to the first week until it is signed, so its gift can still be
    // taken. In the second week cell 3 shows day 10.
    const bool second = gifts.getDay() > week || (gifts.getDay() == week && gifts.isSign());
    row.addChild(makeGrid(*dayPattern, week, perRow, [this, second](Node& cell, int n) { showDay(cell, second ? n + week : n); }));
}

void UI_giftPerson::showDay(Node& cell, int day)
{
    const NoviceGiftMgr& gifts = *player.noviceGiftMgr;
    cell.get<Label>("Label_day").setText(vq::format(getStrByID(11303), day));
    std::string reward;
    if (const NoviceGiftRow* gift = game.data.noviceGift.atLevel(day)) {
        // A sid of -1 stands for gold, which has an amount instead of an item row; the same text
        // serves the cell and the hint after collecting.
        const ItemRow* item = gift->sid == -1 ? nullptr : game.data.item.bySid(gift->sid);
        reward = vq::format("%s × %d", item ? item->name : getStrByID(11306), item ? 1 : gift->gold);
        cell.get<Image>("Image_reward").setImage(item ? config.dirUI.itemPicture(item->sid) : config.dirUI.common + "gold2.png");
    }
    cell.get<Label>("Label_desc").setText(reward);

    // With getDay() at 5 and the gift ready, days 1 to 4 are past, 5 can be pressed, and 6 and 7
    // show a disabled button. Once ready() turns false, day 5 counts as past too.
    const bool today = day == gifts.getDay() && gifts.ready(), past = !today && day <= gifts.getDay();
    auto& button = cell.get<Button>("Image_btn");
    button.setVisible(!past);
    button.setEnabled(today);
    button.setCaption(getStrByID(11305));
    onTap(button, [this, &button, reward] { takeDay(button, reward); });
    if (!past) return;
    // The days are stored from index 0, so day 5 is entry 4, and a 1 there means collected.
    const bool taken = gifts.getDays().at(static_cast<std::size_t>(day - 1)) == 1;
    auto& fate = cell.get<Label>("Label_btnText");
    fate.setText(getStrByID(taken ? 11304 : 11307));
    fate.setTextColor(taken ? brown : red);
}

void UI_giftPerson::takeDay(Node& button, const std::string& reward)
{
    // The callback holds its own copy of the text, because the reference belongs to the cell's tap
    // handler, which goes when the list is rebuilt.
    operate(&button, 19, 2, {}, [reward](const Record&) {
        player.noviceGiftMgr->receive();
        vq::showMsg(received, reward);
    });
}

// --- the castle's levels

void UI_giftPerson::addContents(Node& row)
{
    // The gift on offer is that of the level after the last one collected; with no such level or
    // item the row stays without contents.
    const MainRow* castle = game.data.main.atLevel(player.mansionUpgradeGift->getLevel() + 1);
    const ItemRow* gift = castle ? game.data.item.bySid(castle->giftSid) : nullptr;
    if (!gift) return;
    // Item sids and amounts are parallel lists, and the shorter one sets the number of cells so
    // that neither is read past its end.
    const int kinds = static_cast<int>(std::min(gift->parmeter1.size(), gift->parmeter2.size()));
    row.addChild(makeGrid(*thingPattern, kinds, 2, [gift](Node& cell, int n) {
        const auto place = static_cast<std::size_t>(n - 1);
        const ItemRow* item = game.data.item.bySid(gift->parmeter1[place]);
        cell.get<Image>("Image_icon").setImage(config.dirUI.itemPicture(gift->parmeter1[place]));
        cell.get<Label>("Label_info").setText(item ? item->name : "");
        cell.get<Label>("Label_num").setText("×" + std::to_string(gift->parmeter2[place]));
    }));
}

void UI_giftPerson::takeUpgrade(Node& button)
{
    operate(&button, 22, 2, {}, [](const Record&) {
        player.mansionUpgradeGift->setLevel(player.mansionUpgradeGift->getLevel() + 1);
        // The new level must be set first: this message makes setOtherGift rebuild the rows from
        // it, including the one just tapped.
        vq::sendMsg<MSG::UPGRADEGIFT_GET>();
    });
}

// --- the alliance's

void UI_giftPerson::openUnion(Node& button, std::int64_t gift)
{
    // Relies on the page's layout, where the button lies two levels below its row. The reference
    // keeps the node alive until the callback can look it up.
    const Ref<Node> row = button.parent()->parent();
    openUnionGift(*this, button, gift, [this, row] {
        // Searched by node and not by a remembered index, since rows may have been added or
        // removed in the meantime.
        const auto opened = std::ranges::find(rows, row, &Row::node);
        if (opened == rows.end()) return;           // its time was over meanwhile
        list("ListView_giftList").remove(row.get());
        rows.erase(opened);
        --unionGiftNum;
    });
}
