/*
 * Renames the alliance in three steps: rename opens a box for the item, that box calls back with a
 * price, and send puts name and price into the request. The local name changes after the server's
 * reply.
 */
#include "ui/union/manage/unionChangeName.h"

#include "obj/alliance/alliance.h"
#include "player.h"
#include "playerData/orderSettled.h"
#include "ui/common/buyAndUseItem.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/text.h"

using vq::lang::getStrByID;

namespace {
constexpr std::int64_t charter = 20354;
}

UI_unionChangeName::UI_unionChangeName()
{
    constexpr int shortest = 3, longest = 8;
    openRename({5137, "", vq::format(getStrByID(5061), shortest), 5059}, player.getAlliance()->getBaseInfo().name, longest);
    input->setString(player.getAlliance()->getBaseInfo().name);
    showName();
}

void UI_unionChangeName::showName()
{
    label("Label_hint").setText(getStrByID(5057) + ": " + player.getAlliance()->getBaseInfo().name + "\n" + getStrByID(5058));
}

void UI_unionChangeName::rename(const std::string& name)
{
    // Holds a reference to the page, so that this stays valid for as long as the box keeps the
    // callback.
    const auto chosen = [this, alive = Ref<UI>(this), name](std::int64_t price, const Record&) { send(name, price); };
    addModalUI(make<UI_buyAndUseItem>(charter, 1, chosen));
}

void UI_unionChangeName::send(const std::string& name, std::int64_t price)
{
    operate(&widget("ImageView_confirm"), allianceChannel, 7, {{"name", name}, {"gold", price}}, [this, name, price](const Record&) {
        constexpr int renamed = 1023;
        player.getAlliance()->changeName(name);
        paidWithItem(charter, price);
        // Reads the name back from the alliance, so it must come after changeName.
        showName();
        vq::showMsg(renamed);
    });
}
