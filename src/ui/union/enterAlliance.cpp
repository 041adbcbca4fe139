/*
 * Stores the new membership and swaps the joining screen for the alliance's page with a welcome on
 * top.
 */
#include "ui/union/enterAlliance.h"

#include "obj/alliance/alliance.h"
#include "player.h"
#include "ui/msgBox/msgBox.h"
#include "ui/union/joinSuccess.h"
#include "ui/union/unionMain.h"
#include "vq/lang.h"
#include "vq/text.h"

using vq::lang::getStrByID;

void enterAlliance(UI& screen, std::int64_t alliance, const std::string& founded)
{
    const bool first = player.getFristLeague() == 0;            // the next line changes it
    player.getAlliance()->setUnionID(alliance);
    screen.addUI(make<UI_unionMain>());
    // A first alliance or a plain joining gets the welcome box; founding a later one gets a
    // message with its name.
    if (first || founded.empty()) screen.addModalUI(make<UI_joinSuccess>(first, !founded.empty()));
    else UI_msgBox::tell(screen, 1810, vq::format(getStrByID(1811), founded));
    // Comes last, since the new screens are opened through this one.
    screen.close();
}
