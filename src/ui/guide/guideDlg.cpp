/*
 * Plays the rows of a tutorial dialogue on one screen. Each row sets up its extras and its speech;
 * a tap leads through the base class to textRead, the speakers leave, and stepNext either shows
 * the following row in place or reports the step to the guide. The rows that ask for an attack or
 * play a film shut out screen taps.
 */
#include "ui/guide/guideDlg.h"

#include "dataMgr/guide.h"
#include "game.h"
#include "player.h"
#include "scene/cityMap.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"
#include "vq/uiHelper.h"

using namespace engine;
using namespace vq::uiHelper;
using vq::lang::getStrByID;

namespace {
enum Special { CONTRIBUTION = 3004, CITY = 4001, DEFEND = 20131, CHARGE = 70124, DEFENCE_FILM = 2014, ATTACK_FILM = 7013,
               HOME_FROM_DEFENCE = 2017, HOME_FROM_ATTACK = 7014 };
constexpr int inPlace = -1;
}

UI_guideDlg::UI_guideDlg(const GuideRow& row_) : GuideScreen("guideDlg.json", row_)
{
    widget("Panel_tap").onTouch([this](const Touch& touch) {
        if (!touch.ended() || !clickable) return;
        playSound("button.wav");
        screenTapped();
    });
    onTap("Button_attack", [this] {
        widget("Button_attack").setVisible(false);
        // The button takes the place of the screen tap here and reports the step directly, without
        // textRead.
        player.guide->step(row->step);
    });
    showRow();
}

void UI_guideDlg::showRow()
{
    constexpr double blinkDark = 0.8, blinkBright = 0.4, approach = 2;
    // Set anew for each row, because the screen is reused and the row before may have blocked
    // taps.
    clickable = true;
    Button& attack = widget<Button>("Button_attack");
    const bool asksToAttack = row->step == DEFEND || row->step == CHARGE;
    attack.setVisible(asksToAttack);
    if (asksToAttack) {
        clickable = false;
        attack.setCaption(getStrByID(row->step == DEFEND ? 12627 : 12628));
        attack.run(action::forever(action::sequence({action::tintTo(blinkDark, {192, 192, 192}), action::tintTo(blinkBright, {255, 255, 0})})));
    }
    widget("Panel_contribution").setVisible(row->step == CONTRIBUTION);
    label("Label_contribution").setText(getStrByID(7001) + "      100");
    widget("Panel_city").setVisible(row->step == CITY);
    if (row->step == CITY) {
        Node& city = widget("Image_city");
        city.run(action::scaleTo(approach, RA_scale));
    }
    showDialogue();
    const bool filmPlays = row->step == DEFENCE_FILM || row->step == ATTACK_FILM;
    group->setVisible(!filmPlays);
    widget("Panel_shade").setVisible(!filmPlays);
    if (filmPlays) clickable = false;                       // the film ends the row
}

void UI_guideDlg::textRead()
{
    speakersLeave([this] { stepNext(); });
}

void UI_guideDlg::stepNext()
{
    // Keeps the screen alive to the end of this method, even if the step removes it.
    const Ref<UI> alive(this);
    if (row->setpFinish == inPlace) {
        // If the guide has no further row, the present one is shown again.
        if (const GuideRow* next = player.guide->getNextStep()) row = next;
        tapsAccepted = true;
        return showRow();
    }
    // The city is entered before the step is reported, so whatever the step starts finds that
    // scene.
    if (row->step == HOME_FROM_DEFENCE || row->step == HOME_FROM_ATTACK) make<cityMap>()->enter();
    player.guide->step(row->step);
}
