/*
 * Sends bids and purchases of famous heroes and runs the two boxes in which an amount is entered.
 * AmountBox checks the typed text and caps it at the player's diamonds; the derived box then
 * judges the amount in confirmed and refuses it, bids, or turns it into a purchase. Each request
 * is preceded by a question to the player. On success, send shows the thanks and announces the
 * change, so that the list is fetched again.
 */
#include "ui/takeInHeroRoom/famousHeroBid.h"

#include "dataMgr/hero.h"
#include "dataMgr/takeInHeroMgr.h"
#include "game.h"
#include "player.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"
#include "vq/tables/heroRows.h"
#include "vq/text.h"

#include <charconv>
#include <optional>

using vq::lang::getStrByID;

namespace {

constexpr int notice = 6034, warning = 1191;

void send(UI& asking, int type, const HeroRow& hero, std::int64_t price, const std::string& thanks)
{
    // The handler holds `asking`, since a box closes itself before the reply arrives. After a
    // failed request nothing is shown or announced here.
    vq::sendOperation(15, type, {{"sid", hero.sid}, {"price", price}}, [asking = Ref<UI>(&asking), thanks](const Record& reply) {
        if (vq::num(reply, "result", -1) != 0) return;
        UI_msgBox::tell(*asking, notice, thanks);
        vq::sendMsg<MSG::FAMOUS_HERO_LIST_UPDATE>();
    });
}

std::optional<std::int64_t> wholeNumber(const std::string& text)
{
    std::int64_t number = 0;
    const char* const end = text.data() + text.size();
    const auto read = std::from_chars(text.data(), end, number);
    // The whole text must be a number that fits: "120" gives 120, while "12a", "-5", an empty text
    // and one too large for 64 bits give nothing.
    return read.ec == std::errc() && read.ptr == end && number >= 0 ? std::optional(number) : std::nullopt;
}

}  // namespace

void famousHeroBid::askTwice(UI& asking, const std::string& question, std::function<void()> agreed)
{
    // The second text is the same for every caller; `agreed` is what both questions lead to.
    UI_msgBox::askTwice(asking, {getStrByID(notice), question, getStrByID(1209), getStrByID(2412)}, getStrByID(6030), std::move(agreed));
}

void famousHeroBid::take(UI& asking, const HeroRow& hero, std::int64_t price)
{
    send(asking, 6, hero, price, getStrByID(6040));
}

void famousHeroBid::bid(UI& asking, const HeroRow& hero, std::int64_t price, const std::string& thanks)
{
    send(asking, 5, hero, price, thanks);
}

// --- the boxes

AmountBox::AmountBox(const HeroRow& hero_, const std::string& limit, const std::string& introduction) : hero(hero_)
{
    openPopup("famousHeroAuctionInputBox.json", vq::format(getStrByID(6037), hero.name));
    label("Label_limit").setText(limit + getStrByID(6018));
    label("Label_introduction").setText(introduction);
    field = vq::uiHelper::labelBind2EditBox(label("Label_amount"));
    field->setNumbersOnly();
    field->addEditCallBack([this] { edited(); });
    // Disabled until edited has found a number, so confirmed never runs on an amount that was not
    // entered.
    setEnabled("Button_confirm", false);
    onTap("Button_confirm", [this] { confirmed(amount); });
    onTap("Button_cancel", [this] { close(); });
}

void AmountBox::edited()
{
    const std::int64_t diamonds = player.getResource("gold");
    const std::optional<std::int64_t> entered = wholeNumber(field->getString());
    setEnabled("Button_confirm", entered.has_value());
    if (!entered) return;
    // With 650 diamonds, an entry of 900 becomes 650 and is written back to the field. Zero passes
    // here and is left to confirmed.
    amount = std::min(*entered, diamonds);
    if (amount != *entered) field->setString(std::to_string(amount));
}

void AmountBox::takeInstead(std::int64_t price)
{
    // The question names the full price, while `price` is what is still to be paid and may be less
    // after a bid. `alive` is needed because the box closes below and the handler still reads
    // `hero`.
    famousHeroBid::askTwice(*this, vq::format(getStrByID(6029), hero.highPrice), [this, alive = Ref<UI>(this), price] {
        famousHeroBid::take(*this, hero, price);
    });
    close();
}

void AmountBox::refuse(int text)
{
    // The box stays open, so the player can enter another amount.
    UI_msgBox::tell(*this, warning, text);
}

UI_famousHeroAuctionInputBox::UI_famousHeroAuctionInputBox(const HeroRow& hero_)
    : AmountBox(hero_, getStrByID(6038) + std::to_string(hero_.lowPrice), getStrByID(6039))
{
}

void UI_famousHeroAuctionInputBox::confirmed(std::int64_t amount)
{
    if (amount < hero.lowPrice) return refuse(6047);
    // With limits of 100 and 500, 99 is refused, 500 is still a bid, and 501 becomes a purchase
    // for 500.
    if (amount > hero.highPrice) return takeInstead(hero.highPrice);
    const int question = player.hero->isValid() ? 6026 : 6027;      // the present hero would leave
    famousHeroBid::askTwice(*this, vq::format(getStrByID(question), amount, hero.name), [this, alive = Ref<UI>(this), amount] {
        famousHeroBid::bid(*this, hero, amount, vq::format(getStrByID(6041), hero.name));
    });
    close();
}

UI_famousHeroAddAuctionInputBox::UI_famousHeroAddAuctionInputBox(const HeroRow& hero_, std::int64_t standing_)
    : AmountBox(hero_, getStrByID(6051) + std::to_string(standing_), getStrByID(6049) + "\n" + getStrByID(6050)), standing(standing_)
{
}

void UI_famousHeroAddAuctionInputBox::confirmed(std::int64_t amount)
{
    if (amount < 1) return refuse(6052);
    // Here the amount is added to the standing bid. With 300 standing and a full price of 500,
    // adding 199 is a bid, but 200 or more buys the hero for the missing 200.
    if (amount + standing >= hero.highPrice) return takeInstead(hero.highPrice - standing);
    UI_msgBox::ask(*this, warning, 6053, [this, amount] {
        // Sends just the addition, not the new total.
        famousHeroBid::bid(*this, hero, amount, getStrByID(6054));
    });
    close();
}
