/*
 * Asks the player to confirm moving the city to a chosen tile, then carries the move out. The
 * constructor fills a popup from the payment that cityMove finds for the order, and its button
 * leads to move() or changeKingdom(). Both send the same kind of request, but changeKingdom() puts
 * more checks and two questions before it. The reply goes to moved(), which refreshes the map, or
 * to kingdomChanged(), which switches the server and ends in a logout.
 */
#include "ui/bigMap/teleport.h"

#include "game.h"
#include "obj/alliance/alliance.h"
#include "player.h"
#include "scene/kingdomMap.h"
#include "thirdSdk/sdkHelper.h"
#include "ui/common/countdown.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"
#include "vq/tables/systemRows.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

int questionFor(std::int64_t item)
{
    switch (item) {
    case cityMove::FOR_BEGINNERS: return 1234;
    case cityMove::TO_NEW_KINGDOM: return 1228;
    default: return 1211;
    }
}

}  // namespace

UI_teleport::UI_teleport(const TileInfo& target_, cityMove::Order order) : target(target_), payment(cityMove::payment(order))
{
    const bool forGood = order == cityMove::CHANGE_KINGDOM, buys = payment.price > 0;
    openPopup("teleport.json", getStrByID(1200));
    label("Label_question").setText(getStrByID(questionFor(payment.item->sid)));
    label("Label_target").setText(player.serverMgr->formatPosition(target.position));
    label("Label_desc").setText(payment.item->desc);
    label("Label_own").setText(vq::format(getStrByID(1213), player.getItemNum(payment.item->sid)));
    widget<Image>("Image_item").setImage(config.dirUI.itemPicture(payment.item->sid));
    widget("Panel_price").setVisible(buys);
    label("Label_price").setText(payment.price);
    // A price decides first: with gold to pay the caption is 5064 even for a lasting change.
    // Without one it is 1227 for a lasting change and 1200 for the rest.
    widget<Button>("Button_move").setCaption(getStrByID(buys ? 5064 : forGood ? 1227 : 1200));
    onTap("Button_move", [this, forGood] { forGood ? changeKingdom() : move(); });
}

void UI_teleport::move()
{
    constexpr int armiesOutside = 1235;
    if (!cityMove::armiesAreHome(*this, armiesOutside)) return;
    cityMove::send(*this, widget("Button_move"), payment, target, [this](const Record& reply) { moved(reply); });
}

void UI_teleport::changeKingdom()
{
    constexpr int inAlliance = 1231, armiesOutside = 1232;
    if (player.getAlliance()->getUnionID() != 0)
        return UI_msgBox::tell(*this, 6034, inAlliance);
    if (!cityMove::armiesAreHome(*this, armiesOutside)) return;
    // Too little gold ends the attempt here, before either question is put.
    if (!canPayGold(*this, payment.price)) return close();
    // The questions are nested, so the request goes out only after 1229 and then 1230 have been
    // confirmed.
    ask(1229, [this] {
        ask(1230, [this] {
            cityMove::send(*this, widget("Button_move"), payment, target, [this](const Record& reply) { kingdomChanged(reply); });
        });
    });
}

void UI_teleport::ask(int question, std::function<void()> next)
{
    const MsgBoxTexts texts{getStrByID(1227), getStrByID(question), getStrByID(1227), getStrByID(2412)};
    // next holds a bare this, so the message box also keeps a Ref to this popup for as long as its
    // callback exists.
    addModalUI(make<UI_msgBox>(texts, [alive = Ref<UI>(this), next = std::move(next)] { next(); }));
}

// Where a war takes the city the heart of the reply tells.
void UI_teleport::moved(const Record& reply)
{
    // The target counts as the city's new place only if it lies on the player's own server.
    if (player.serverMgr->isMyServer(target.position.kx, target.position.ky)) cityMove::settled(reply, target);
    if (const Ref<kingdomMap> map = kingdomMap::find()) map->objAppearOnMap();
    closeAll();
}

// The new kingdom hears the player's language first, then he logs in there. What was still to be asked was meant for the
// old one.
void UI_teleport::kingdomChanged(const Record& reply)
{
    player.set_v_q_key(vq::text(reply, "id"));
    const auto [kx, ky, x, y] = target.position;
    player.serverMgr->moveCity(x, y, player.serverMgr->getServerByPos(kx, ky)->sid);
    // The command sequence starts afresh after the change of server and before the first command
    // sent there.
    vq::httpCmdSequence.init();
    // Serves as the handler of success and of failure, so the logout doesn't depend on the
    // language being accepted.
    const auto logout = [](const Record&) { game.sdkHelper->logout(); };
    operate(nullptr, 22, 8, {{"langID", vq::lang::getCurrentLangID()}}, logout, logout);
}
