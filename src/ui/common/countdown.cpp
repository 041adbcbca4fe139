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

bool showCountdown(Node& strip, int cdType, const std::string& pattern)
{
    const CdInfo& countdown = player.cdBox->getCDInfo(cdType);
    if (countdown.cd <= 0) return false;
    showCountdown(strip, countdown.cd, countdown.total_cd, pattern);
    return true;
}

void showCountdown(Node& strip, std::int64_t left, std::int64_t total, const std::string& pattern)
{
    strip.get<Label>("Label_countdown").setText(vq::format(pattern, vq::datetime::strTime(static_cast<double>(left))));
    if (auto* bar = strip.find<ProgressBar>("ProgressBar_countdown")) {
        constexpr double least = 1;
        const double passed = total > 0 ? 100.0 * static_cast<double>(total - left) / static_cast<double>(total) : 0;
        bar->setPercent(std::max(passed, least));
    }
}

void askToSpeedUp(UI& asking, int cdType, bool closesAsking)
{
    const MsgBoxTexts texts{getStrByID(2413), getStrByID(2411), getStrByID(2414), getStrByID(2412)};
    asking.addModalUI(make<UI_msgBox>(texts, [asking = Ref<UI>(&asking), cdType, closesAsking] {
        if (closesAsking) asking->close();
        asking->addUI(make<UI_speedItem>(cdType));
    }));
}

bool canPayGold(UI& asking, long long price)
{
    if (player.getResource("gold") >= price) return true;
    UI_msgBox::showCommonMsg(asking);
    return false;
}
