/*
 * Two popups for getting into an alliance. The first only branches: it opens UI_findUnion in
 * joining or founding mode and closes itself. The second asks the server for alliances, keeps the
 * parsed records and draws one row for each, whose button sends the join operation.
 */
#include "ui/guide/joinUnion.h"

#include "obj/alliance/alliance.h"
#include "player.h"
#include "ui/common/dialogs.h"
#include "ui/union/enterAlliance.h"
#include "ui/union/findUnion.h"
#include "ui/union/unionRow.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

UI_guideAddAlliance::UI_guideAddAlliance()
{
    openPopup("guideAddAlliance.json", getStrByID(1827));
    onTap("Button_join", [this] {
        addUI(make<UI_findUnion>(UI_findUnion::JOIN));
        close();
    });
    onTap("Button_create", [this] {
        // An ID of 0 means no alliance; with any other the tap does nothing and the popup stays
        // open.
        if (player.getAlliance()->getUnionID() != 0) return;
        addUI(make<UI_findUnion>(UI_findUnion::CREATE));
        close();
    });
}

UI_unionJoinDiamond::UI_unionJoinDiamond()
{
    constexpr int recommended = 55;
    openPopup("unionJoinGuide.json", getStrByID(1827));
    // The reply may come after the popup was closed. alive keeps the object, so writing to
    // alliances stays possible, while isValid() decides about drawing. The default -1 makes a
    // reply without a result count as failed.
    vq::sendOperation(allianceChannel, recommended, {}, [this, alive = Ref<UI>(this)](const Record& reply) {
        if (vq::num(reply, "result", -1) != 0) return;
        alliances.clear();
        for (const Record& row : vq::at(reply, "league")) alliances.push_back(parseUnionInfo(row));
        if (isValid()) refreshShow();
    });
}

void UI_unionJoinDiamond::refreshShow()
{
    list("ListView_alliances").clear();
    for (const UnionInfo& alliance : alliances) addOneUnion(alliance);
}

void UI_unionJoinDiamond::addOneUnion(const UnionInfo& alliance)
{
    const Ref<Node> row = addUnionRow(list("ListView_alliances"), alliance);
    for (const char* other : {"Button_view", "Button_refuse"}) row->get(other).setVisible(false);
    auto& button = row->get<Button>("Button_join");
    button.setCaption(getStrByID(alliance.join == 0 ? 1827 : 1843));
    // The record is captured by value, since a reference into alliances would dangle after the
    // next clear().
    onTap(button, [this, alliance, &button] { join(alliance, button); });
}

// The screen is locked until the answer: two taps join once.
void UI_unionJoinDiamond::join(const UnionInfo& alliance, Node& button)
{
    constexpr int joins = 2;
    operate(&button, allianceChannel, joins, {{"id", std::to_string(alliance.id)}}, [this](const Record& reply) {
        if (vq::has(reply, "id")) enterAlliance(*this, vq::num(reply, "id"));
        else addModalUI(make<UI_successBox>(getStrByID(1888), getStrByID(5116)));
    });
}
