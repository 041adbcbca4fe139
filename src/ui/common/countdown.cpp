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
    strip.get<Label>("Label_countdown").setText(vq::format(pattern, vq::datetime::strTime(static_cast<double>(countdown.cd))));
    if (auto* bar = strip.find<ProgressBar>("ProgressBar_countdown")) {
        constexpr double least = 1;
        const double passed = 100.0 * static_cast<double>(countdown.total_cd - countdown.cd) / static_cast<double>(countdown.total_cd);
        bar->setPercent(std::max(passed, least));
    }
    return true;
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
