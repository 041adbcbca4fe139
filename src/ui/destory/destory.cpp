/*
 * Offers two ways to tear down one building and sends the chosen one to the server. The
 * constructor works out the price and the time and sets the buttons by them; demolishNow and
 * demolishOverTime then send their requests. Items, buildings and the build queue change only in
 * the handlers of accepted replies, and refusals go to refused.
 */
#include "ui/destory/destory.h"

#include "dataMgr/buildingMgr.h"
#include "game.h"
#include "obj/cdBox.h"
#include "player.h"
#include "playerData/helper.h"
#include "ui/common/countdown.h"
#include "ui/msgBox/msgBox.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr int demolitionItem = 20751;
constexpr int channel = 1, overTime = 3, atOnce = 7;
}

UI_destory::UI_destory(const Building& building_) : building(building_), owned(player.getItemNum(demolitionItem))
{
    if (const ItemRow* item = game.data.item.bySid(demolitionItem)) sale = item->sale;
    openPopup("destory.json", getStrByID(2402));
    label("Label_destory_num").setText(vq::format(getStrByID(2403), owned));
    const bool buys = owned <= 0;
    widget<Button>("ImageView_btn_use").setCaption(getStrByID(buys ? 2405 : 2406));
    widget("ImageView_desc_bg").setVisible(buys);
    label("Label_price").setText(vq::format(getStrByID(2024), sale));

    // Half of the time that the present level took.
    const UpgradeRow* reached = game.data.upgradeStep(building.build.sid, building.build.lv - 1);
    // A building of level 5 looks up step 4, the one that led to 5. Without such a row the time is
    // 0.
    const std::int64_t half = reached ? player.helper->getBuildRealCD(reached->cd / 2) : 0;
    // Free time comes off, but not below zero: 500 less 300 free leaves 200, 500 less 600 leaves
    // 0.
    const std::int64_t time = std::max<std::int64_t>(half - player.helper->getFreeCD(), 0);
    label("Label_time").setText(vq::datetime::strTime(time));
    if (time == 0) {                // nobody pays for what costs no time
        setEnabled("ImageView_btn_use", false);
        widget("ImageView_desc_bg").setVisible(false);
        widget("ImageView_img").setVisible(false);
    }
    onTap("ImageView_btn_use", [this] { demolishNow(); });
    onTap("ImageView_btn_remove", [this] { demolishOverTime(); });
}

void UI_destory::demolishNow()
{
    // With an item at hand the request says gold 0, and the success handler takes one item
    // instead.
    const std::int64_t gold = owned > 0 ? 0 : sale;
    if (!canPayGold(*this, gold)) return;
    operate(&widget("ImageView_btn_use"), channel, atOnce,
            {{"index", building.build.bsid}, {"side", building.build.bType}, {"gold", gold}},
            [this, gold](const Record&) {
                if (gold == 0) player.expendItem(demolitionItem, 1);
                player.buildingMgr->demolish(building.build.bType, building.build.bsid);
                closeAll();
            },
            [this](const Record& reply) { refused(reply); });
}

void UI_destory::demolishOverTime()
{
    // Demolition over time uses the build queue, so while that is busy no request goes out.
    if (player.cdBox->running(CDTYPE::BUILD)) return askToSpeedUp(*this, CDTYPE::BUILD, 2413, 2411, true);
    operate(&widget("ImageView_btn_remove"), channel, overTime,
            {{"index", building.build.bsid}, {"side", building.build.bType}},
            [this](const Record& reply) {
                // The length comes from the server's reply, not from the time worked out for the
                // label.
                player.cdBox->build(CdInfo::DEMOLITION, building.build, vq::num(reply, "cd"));
                closeAll();
            },
            [this](const Record& reply) { refused(reply); });
}

void UI_destory::refused(const Record& reply)
{
    constexpr int queueBusy = 5;
    // Other results bring no message here.
    if (vq::num(reply, "result") == queueBusy)
        UI_msgBox::tell(*this, 30014, 30012);
}
