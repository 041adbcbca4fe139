/*
 * Popup that picks a number of wounded of one type, within what the stocks left by the other types
 * can pay. It heals nobody itself: start() sends the number as a message and closes.
 */
#include "ui/hospital/soldierHeal.h"

#include "dataMgr/soldierManager.h"
#include "game.h"
#include "player.h"
#include "playerData/healing.h"
#include "ui/barrack/soldierInfo.h"
#include "vq/tables/armyRows.h"

UI_soldierHeal::UI_soldierHeal(int type_, Costs stocks_)
    : TrainPopup(soldierTexts(type_), 1506, 0), type(type_), soldier(player.soldierManager->getArmyInfoByType(type_)),
      left(std::move(stocks_))
{
    // Leaves before chooseUpTo(), since the costs and the limit read through this pointer.
    if (!soldier) {                                 // a broken table
        close();
        return;
    }
    Node &now = widget("Panel_now"), &confirm = widget("Panel_start");
    now.setVisible(false);
    confirm.setPosition((now.position() + confirm.position()) * 0.5);
    onTap("ImageView_property", [this] { addModalUI(make<UI_soldierInfo>(type)); });
    chooseUpTo(healingLimit(*soldier, player.soldierManager->getHealableSoldierNum(type), left));
}

Costs UI_soldierHeal::costs(std::int64_t count) const
{
    return healingCosts(*soldier, count);
}

// About a tenth of the training; the hospital's page has the exact time.
std::int64_t UI_soldierHeal::seconds(std::int64_t count) const
{
    // Multiplying first keeps the remainder: a cd of 25 for 3 soldiers gives 75 / 10 = 7, not 6.
    // Level 1 takes no time.
    return soldier->level > 1 ? soldier->cd * count / 10 : 0;
}

void UI_soldierHeal::refresh()
{
    TrainPopup::refresh();
    label("Label_upkeep").setText(soldier->charge * chooser.count());
    setEnabled("ImageView_train", true);            // nobody is a choice, too
}

void UI_soldierHeal::start()
{
    vq::sendMsg<MSG::HOSPITAL_CHOOSE_SOLDIER>({type, chooser.count()});
    close();
}
