/*
 * Makes the rows for the event screens by cloning named patterns from one layout and filling in
 * their labels and pictures. The methods keep nothing between calls, so they are const, and the
 * caller decides where a row goes. card() is the one that joins several patterns into a single
 * node. The free functions turn ids and table rows into the rewards, names and times that such
 * rows show.
 */
#include "ui/activity/eventRows.h"

#include "config.h"
#include "dataMgr/serverMgr.h"
#include "engine/layout.h"
#include "game.h"
#include "player.h"
#include "playerData/lordName.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

Reward eventGift(int gift)
{
    // An event's gift 7 becomes the id 7001.
    return unionGiftReward(gift * 1000 + 1);
}

// The gold comes first, with its amount in the name and a count of 1. The items follow in the
// order of the table.
std::vector<Reward> prizesOf(const GoldRankRow& rank)
{
    std::vector<Reward> prizes{{std::to_string(rank.gold) + getStrByID(6018), config.dirUI.common + "gold2.png", 1}};
    for (const std::int64_t sid : rank.item) prizes.push_back(rewardOf(sid));
    return prizes;
}

void showEventTime(Label& time, ProgressBar& bar, std::int64_t left, const EventWindow* window)
{
    const std::int64_t total = window ? window->total() : 0;
    time.setText(vq::datetime::strTime(left));
    bar.setShare(left, total);
}

std::string kingdomOrNumber(std::int64_t sid)
{
    const ServerListRow* kingdom = player.serverMgr->getServerBySid(sid);
    return kingdom ? kingdom->name : std::to_string(sid);
}

EventRows::EventRows() : patterns(loadLayout(config.dirUI.root + "eventRows.json")) {}

// The clone leaves the pattern untouched for the next row. The name has to be one from
// eventRows.json.
Ref<Node> EventRows::make(const char* pattern) const
{
    return patterns->get(pattern).clone();
}

// `reward` has to be exactly an item and its count. With another length, or an item that the table
// lacks, the card comes back without prizes and with a worth of 0, but still with its texts.
// Otherwise the worth is for the whole count: 3 items with a sale value of 50 give 150.
EventRows::Card EventRows::itemCard(std::string caption, std::int64_t points, const IntList& reward, int worthCaption)
{
    Card card{.caption = std::move(caption), .aside = vq::format(getStrByID(5614), points), .worthCaption = worthCaption};
    const ItemRow* item = reward.size() == 2 ? game.data.item.bySid(reward[0]) : nullptr;
    if (!item) return card;
    card.prizes = {rewardOf(item->sid, reward[1])};
    card.worth = item->sale * reward[1];
    return card;
}

// Stacks a caption, one row for each prize and perhaps the worth into one node, as wide as the
// caption.
Ref<Node> EventRows::card(const Card& card) const
{
    std::vector<Ref<Node>> parts{caption(card.caption)};
    parts[0]->get<Label>("Label_aside").setText(card.aside);
    // caption() has just hidden this picture, so a card with a target must turn it on again.
    parts[0]->get("Image_state").setVisible(card.target);
    for (const Reward& prize : card.prizes) {
        const Ref<Node> row = parts.emplace_back(make("Panel_won"));
        row->get<Image>("Image_picture").setImage(prize.picture);
        row->get<Label>("Label_name").setText(prize.name);
        row->get<Label>("Label_count").setText(prize.count);
    }
    if (card.worthCaption != 0) {
        const Ref<Node> row = parts.emplace_back(make("Panel_worth"));
        row->get<Label>("Label_worthCaption").setText(getStrByID(card.worthCaption));
        row->get<Label>("Label_worth").setText(card.worth);
    }
    double height = 0;
    for (const Ref<Node>& part : parts) height += part->size().height;
    // The class has its own make(), which hides the engine's, so the namespace has to be named.
    const auto whole = engine::make<Node>();
    whole->setSize(parts[0]->size().width, height);
    // Positions count from the bottom, so the height still left is where a part goes. Parts 40, 30
    // and 30 high make 100 and stand at 60, 30 and 0, with the caption on top.
    for (const Ref<Node>& part : parts) {
        height -= part->size().height;
        part->setPosition(0, height);
        whole->addChild(part);
    }
    return whole;
}

Ref<Node> EventRows::caption(const std::string& text) const
{
    const Ref<Node> row = make("Panel_caption");
    row->get<Label>("Label_caption").setText(text);
    // Shares its pattern with the cards, where this picture tells whether a target is reached. A
    // plain caption has nothing to tell there.
    row->get("Image_state").setVisible(false);
    return row;
}

Ref<Node> EventRows::notice(int text) const
{
    const Ref<Node> row = make("Panel_notice");
    row->get<Label>("Label_noEvent").setText(getStrByID(text));
    return row;
}

Ref<Node> EventRows::period(const std::string& title, const std::string& times) const
{
    const Ref<Node> row = make("Panel_period");
    row->get<Label>("Label_title").setText(title);
    row->get<Label>("Label_time").setText(times);
    return row;
}

// Ranks up to 3 have a medal, whose picture carries the rank in its name, as in activity_2.png.
// From 4 on the medal is hidden and the number is written instead.
Ref<Node> EventRows::rank(const PastEvent::Rank& rank, int view) const
{
    constexpr std::size_t medals = 3;
    const Ref<Node> row = make("Panel_rank");
    auto& medal = row->get<Image>("Image_ranking");
    medal.setVisible(rank.rank <= medals);
    if (medal.visible()) medal.setImage(config.dirUI.common + "activity_" + std::to_string(rank.rank) + ".png");
    else row->get<Label>("Label_ranking").setText(static_cast<std::int64_t>(rank.rank));
    row->get<Label>("Label_name").setText(lordName(rank.unionName, rank.name));
    row->get<Label>("Label_kingdom").setText(kingdomOrNumber(rank.kingdom));
    row->get<Label>("Label_check").setText(getStrByID(view));
    return row;
}

// The widgets of the two sides differ only in the 1 or 2 at the end of their names. `ranked` shows
// or hides the ranking pictures of both sides together.
Ref<Node> EventRows::kingdoms(const Side& first, const Side& second, bool ranked) const
{
    const Ref<Node> row = make("Panel_kingdoms");
    int number = 0;
    for (const Side& side : {first, second}) {
        const std::string end = std::to_string(++number);
        row->get("Image_ranking" + end).setVisible(ranked);
        row->get<Label>("Label_win" + end).setText(side.caption != 0 ? getStrByID(side.caption) : "");
        row->get<Label>("Label_kingdom" + end).setText(kingdomOrNumber(side.kingdom));
    }
    return row;
}
