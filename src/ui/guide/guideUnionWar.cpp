/*
 * Shows a rally made of constants and text ids, first as a row in the hall of war, then in detail
 * with its three places. A tap on the row opens the detail page, and the join button there opens
 * the march page. Both taps are handled by the `act` of their step, and both open the next page
 * before they call stepEx, so that it can hear the step that follows.
 */
#include "ui/guide/guideUnionWar.h"

#include "dataMgr/guide.h"
#include "player.h"
#include "ui/common/countdown.h"
#include "ui/guide/guideSteps.h"
#include "ui/march/march.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

constexpr int leader = 12609, leadersAlliance = 12610, target = 12626, targetsCity = 12611;
// Shown as "100/1000". The first number also stands at each place and limits the player's march.
constexpr int soldiers = 100, most = 1000;

}  // namespace

UI_guideAllianceWar::UI_guideAllianceWar()
{
    constexpr int rallyStep = 7007;
    openPage("hallOfWar.json", getStrByID(5125));
    // The tabs get a callback that does nothing: the page shows the same rally whichever is
    // chosen.
    tabs.wire(*root, [] {});
    Node& row = widget("Panel_rally");
    constexpr std::pair<int, int> lines[] = {{5552, leadersAlliance}, {5404, leader}, {5405, target}};
    // Pairs of text ids, caption and value; the counter picks the labels, so the first pair fills
    // Label_caption1 and Label_value1.
    for (int line = 1; const auto& [caption, value] : lines) {
        const std::string number = std::to_string(line++);
        row.get<Label>("Label_caption" + number).setText(getStrByID(caption));
        row.get<Label>("Label_value" + number).setText(getStrByID(value));
    }
    row.get<Label>("Label_soldier").setText(vq::format("%d/%d", soldiers, most));
    showTimeLeft(row, 0);
    guideSteps(*this, {{.steps = {rallyStep}, .control = row.get("ImageView_bg"), .act = [this] {
        addUI(make<UI_guideRallyWarDetail>());
        player.guide->stepEx({rallyStep});
    }}});
}

UI_guideRallyWarDetail::UI_guideRallyWarDetail()
{
    constexpr int joinStep = 7008;
    openPage("rallyDetail.json", getStrByID(1800));
    label("Label_attacker").setText(getStrByID(leader));
    label("Label_target").setText(getStrByID(target));
    label("Label_city").setText(getStrByID(targetsCity));
    label("Label_soldiers").setText(vq::format("%d/%d", soldiers, most));
    showTimeLeft(widget("Panel_time"), 0, 1);
    onTap("Button_goTo", [] {});

    ListView& places = list("ListView_places");
    const Ref<Node> pattern = places.takeTemplate("Panel_place");
    // The player comes first because only place 1 keeps its join button. The counter moves on in
    // the last line that uses it; any use after that would see the next place.
    for (int place = 1; const std::string& name : {player.getName(), getStrByID(12607), getStrByID(leader)}) {
        const Ref<Node> row = pattern->clone();
        row->get<Label>("Label_place").setText(place);
        row->get<Label>("Label_name").setText(name);
        row->get<Label>("Label_count").setText(getStrByID(1873) + ": " + std::to_string(soldiers));
        row->get("Label_state").setVisible(false);
        row->get("Button_unlock").setVisible(false);
        row->get("Button_join").setVisible(place++ == 1);
        places.append(row);
    }
    // The loop has added three rows, so item 0 exists.
    Node& first = *places.item(0);
    guideSteps(*this, {{.steps = {joinStep}, .control = first.get("Button_join"), .lit = first, .act = [this] {
        UI_march::openMarchUI(*this, {320, 320, 0}, globalData::MARCH_TYPE::DONATE, {.maxNumber = soldiers});
        player.guide->stepEx({joinStep});
    }}});
}
