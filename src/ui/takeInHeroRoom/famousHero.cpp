/*
 * Lists heroes on offer, each with a price for taking it at once and an auction that runs out.
 * fetch asks for the list and show rebuilds the rows, then marks the player's bid and the times. A
 * successful bid or purchase sends FAMOUS_HERO_LIST_UPDATE, which leads back to fetch, as does an
 * auction that ends. The bid state thus comes from the reply and is not adjusted locally.
 */
#include "ui/takeInHeroRoom/famousHero.h"

#include "dataMgr/takeInHeroMgr.h"
#include "game.h"
#include "ui/common/countdown.h"
#include "ui/common/heroRows.h"
#include "ui/hero/noremalHero.h"
#include "ui/takeInHeroRoom/famousHeroBid.h"
#include "ui/takeInHeroRoom/famousHeroInfo.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/tables/heroRows.h"
#include "vq/text.h"

#include <algorithm>

using namespace engine;
using vq::lang::getStrByID;

UI_famousHero::UI_famousHero(const BuildingRow& heroRoom)
{
    openPlain("famousHero.json");
    // `heroRoom` is kept by reference and must outlive the page.
    onTap("Button_more", [this, &heroRoom] { addModalUI(make<UI_heroRoomMoreInfo>(heroRoom)); });
    listen<MSG::FAMOUS_HERO_LIST_UPDATE>([this] { fetch(); });
    fetch();
}

void UI_famousHero::fetch()
{
    // `alive` keeps the page until the reply has come, even if it is closed before. A failed
    // request leaves the old list standing.
    vq::sendOperation(15, 4, Record::object(), [this, alive = Ref<UI>(this)](const Record& reply) {
        if (vq::num(reply, "result", -1) == 0) show(reply);
    });
}

void UI_famousHero::show(const Record& reply)
{
    list("ListView_heroes").clear();
    offers.clear();
    // An offer holds the hero's sid and then the time left. Heroes missing from the table are
    // passed over.
    for (const Record& offer : vq::at(reply, "hero"))
        if (const HeroRow* hero = game.data.hero.bySid(vq::num(offer, std::size_t{0}))) add(*hero, vq::num(offer, 1));
    widget("Label_empty").setVisible(offers.empty());
    // Must precede showTime, whose captions depend on whether the player has bid for the hero.
    showBid(reply);
    for (const Offer& offer : offers) showTime(offer);
}

// The tap handlers and the offer keep the address of `hero`, so it has to be a row of the hero
// table and not a temporary.
void UI_famousHero::add(const HeroRow& hero, std::int64_t left)
{
    const std::string text = vq::format(getStrByID(6020), getStrByID(hero.land)) + "\n" + vq::format(getStrByID(6021), hero.desc);
    const Ref<Node> row = HeroRows(list("ListView_heroes"), "Panel_offer").add({hero.sid, vq::format(getStrByID(6019), hero.name), {}, text});
    row->get<Button>("Button_take").setCaption(getStrByID(6016) + "\n" + std::to_string(hero.highPrice));
    for (const char* door : {"Image_head", "Button_details"})
        onTap(row->get(door), [this, &hero] { addUI(make<UI_famousHeroInfo>(hero)); });
    onTap(row->get("Button_take"), [this, &hero] { take(hero); });
    onTap(row->get("Button_bid"), [this, &hero] {
        // The bid is read when the button is tapped: with one standing the player adds to it,
        // otherwise he makes a first one.
        if (bidFor(hero) > 0) addModalUI(make<UI_famousHeroAddAuctionInputBox>(hero, bidFor(hero)));
        else addModalUI(make<UI_famousHeroAuctionInputBox>(hero));
    });
    offers.push_back({&hero, EndTime::in(left), row});
}

// Whoever has bid for one hero waits for the outcome before he can have another.
void UI_famousHero::showBid(const Record& reply)
{
    bid = vq::num(reply, "price");
    bidHero = nullptr;
    if (!vq::has(reply, "price")) return;
    const auto mine = std::ranges::find_if(offers, [&](const Offer& offer) { return offer.hero->sid == vq::num(reply, "sid"); });
    // If the hero is no longer on offer, bidHero stays null, bidFor gives 0 for everyone and no
    // button is disabled.
    if (mine == offers.end()) return;
    bidHero = mine->hero;
    mine->row->get<Label>("Label_lv").setText(vq::format(getStrByID(6024), bid));
    for (const Offer& offer : offers)
        for (const char* button : {"Button_take", "Button_bid"}) offer.row->get<Button>(button).setEnabled(offer.hero == bidHero);
}

std::int64_t UI_famousHero::bidFor(const HeroRow& hero) const
{
    // Comparing addresses is enough, as both come from the same table row.
    return bidHero == &hero ? bid : 0;
}

void UI_famousHero::showTime(const Offer& offer) const
{
    const int caption = bidFor(*offer.hero) > 0 ? 6048 : 6017;
    offer.row->get<Button>("Button_bid").setCaption(getStrByID(caption) + "\n" + vq::datetime::strTime(offer.ends.left()));
}

void UI_famousHero::heartbeat(double dt)
{
    UI::heartbeat(dt);
    bool ended = false;
    for (Offer& offer : offers) {
        showTime(offer);
        if (!offer.ends.over()) continue;
        offer.ends = {};                            // asks once
        ended = true;
    }
    // Asked after the loop, because the reply rebuilds `offers`, and once even if several auctions
    // end together.
    if (ended) fetch();
}

void UI_famousHero::take(const HeroRow& hero)
{
    if (!canPayGold(*this, hero.highPrice)) return;
    // A standing bid counts towards the price: at 500 with 120 bid, 380 are missing. Without a bid
    // it is the full price.
    const std::int64_t missing = hero.highPrice - bidFor(hero);
    const std::string question = vq::format(getStrByID(bidFor(hero) > 0 ? 6033 : 6032), missing);
    famousHeroBid::askTwice(*this, question, [this, alive = Ref<UI>(this), &hero, missing] { famousHeroBid::take(*this, hero, missing); });
}
