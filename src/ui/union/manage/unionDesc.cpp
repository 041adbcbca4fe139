/*
 * Lets the player edit the alliance's message within a limit of 75 and sends it; the page closes
 * when the server has replied.
 */
#include "ui/union/manage/unionDesc.h"

#include "obj/alliance/alliance.h"
#include "player.h"
#include "vq/hints.h"
#include "vq/lang.h"

UI_unionDesc::UI_unionDesc()
{
    constexpr int mostWords = 75, saved = 1022;
    openPage("unionDesc.json", vq::lang::getStrByID(5138));
    // Built here because it needs the root of the opened page.
    description.emplace(*root, mostWords, player.getAlliance()->getBaseInfo().message);
    onTap("Button_cancel", [this] { close(); });
    onTap("Button_update", [this] {
        operate(&widget("Button_update"), allianceChannel, 12, {{"msg", description->text()}}, [this](const Record&) {
            vq::showMsg(saved);
            close();
        });
    });
}
