/*
 * Lets the player set with a slider how others join, and sends the choice when the page is
 * removed. choose() keeps the choice and draws it; the constructor calls it once to show the
 * present state. Nothing is sent while the knob moves.
 */
#include "ui/union/manage/changeJoinState.h"

#include "obj/alliance/alliance.h"
#include "player.h"
#include "vq/lang.h"

using namespace engine;

UI_changeJoinState::UI_changeJoinState()
    : before(player.getAlliance()->getBaseInfo().joinState), joinState(before), alliance(player.getAlliance()->getUnionID())
{
    constexpr int middle = 50;
    openPage("changeJoinState.json", vq::lang::getStrByID(5139));
    // The knob snaps to its side: 62 percent chooses state 0 and rests at 70, 40 percent chooses 1
    // and rests at 30.
    widget<Slider>("Slider_state").onChanged([this](int percent) { choose(percent >= middle ? 0 : 1); });
    choose(joinState);
}

void UI_changeJoinState::choose(int state)
{
    constexpr int open = 70, closed = 30;           // where the knob rests
    joinState = state;
    widget<Slider>("Slider_state").setPercent(state == 0 ? open : closed);
    widget("Label_open").setOpacity(state == 0 ? 255 : 100);
    widget("Label_closed").setOpacity(state == 0 ? 100 : 255);
}

// The server is told what holds until now, and turns it round: not if another officer has done so meanwhile.
void UI_changeJoinState::onRemove()
{
    Alliance& own = *player.getAlliance();
    const bool same = alliance != 0 && own.getUnionID() == alliance && own.getBaseInfo().joinState == before;
    if (player.isLogined() && same && joinState != before)
        vq::sendOperation(allianceChannel, 11, {{"param", before}}, [before = before, own = Ref<Alliance>(&own)](const Record& reply) {
            // An answer without a result counts as -1 and changes nothing. The held Ref keeps the
            // alliance alive until then, as the page is already gone.
            if (vq::num(reply, "result", -1) == 0) own->getBaseInfo().joinState = before == 1 ? 0 : 1;
        });
    UI::onRemove();
}
