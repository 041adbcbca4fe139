/*
 * Shows running countdowns on strips and asks before time or diamonds are spent. showWork() and
 * showCountdown() both draw through showTimeLeft(), and the questions carry on in a callback once
 * the player agrees.
 */
#include "ui/common/countdown.h"

#include "engine/widgets.h"
#include "obj/cdBox.h"
#include "player.h"
#include "ui/item/speedItem.h"
#include "ui/msgBox/msgBox.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

void showTimeLeft(Node& strip, std::int64_t left, std::int64_t total, const std::string& pattern)
{
    left = std::max<std::int64_t>(left, 0);
    strip.get<Label>("Label_countdown").setText(vq::format(pattern, vq::datetime::strTime(left)));
    auto* bar = strip.find<ProgressBar>("ProgressBar_countdown");
    if (!bar) return;
    constexpr double least = 1;
    // With 30 left of 120 the bar stands at 75. An unknown total counts as nothing passed, and the
    // bar shows at least 1 percent.
    const double passed = total > 0 ? 100.0 - 100.0 * static_cast<double>(left) / static_cast<double>(total) : 0;
    bar->setPercent(std::max(passed, least));
}

bool showCountdown(Node& strip, int cdType, const std::string& pattern)
{
    const CdInfo& countdown = player.cdBox->getCDInfo(cdType);
    // A finished countdown leaves the old text and bar in place; the caller has to hide them or
    // act on the false.
    if (countdown.cd <= 0) return false;
    showTimeLeft(strip, countdown.cd, countdown.total_cd, pattern);
    return true;
}

void showWork(Node& strip, int cdType, const std::string& work)
{
    const bool runs = showCountdown(strip, cdType);
    // Without an idle panel there is nothing to swap, so the strip itself appears and vanishes
    // with the work.
    Node* idle = strip.find("Panel_idle");
    (idle ? strip.get("Panel_running") : strip).setVisible(runs);
    if (idle) idle->setVisible(!runs);
    strip.get<Button>("ImageView_speedUp").setEnabled(runs);
    if (runs) strip.get<Label>("Label_work").setText(work);
}

void openSpeedUp(UI& asking, int cdType)
{
    const auto items = make<UI_speedItem>(cdType);
    if (cdType == CDTYPE::RESEARCH) asking.addModalUI(items);
    else asking.addUI(items);
}

void askToSpeedUp(UI& asking, int cdType, int title, int text, bool closesAsking)
{
    const MsgBoxTexts texts{getStrByID(title), getStrByID(text), getStrByID(2414), getStrByID(2412)};
    // The reference keeps the asking screen alive while the question is open, and still after
    // close(), when openSpeedUp() needs it.
    asking.addModalUI(make<UI_msgBox>(texts, [asking = Ref<UI>(&asking), cdType, closesAsking] {
        if (closesAsking) asking->close();
        openSpeedUp(*asking, cdType);
    }));
}

bool canPayGold(UI& asking, long long price)
{
    if (player.getResource("gold") >= price) return true;
    UI_msgBox::showCommonMsg(asking);
    return false;
}

void askToPay(UI& asking, long long price, int title, int text, std::function<void()> pay)
{
    // The price is checked before the question only; `pay` runs later and gets no second check
    // here.
    if (!canPayGold(asking, price)) return;
    UI_msgBox::ask(asking, title, text, std::move(pay));
}
