/*
 * Draws the lord's strip from the player's data and keeps it current. The constructor paints the
 * parts once and then registers listeners, which repaint only the parts concerned. heartbeat()
 * calls showHeroState() to follow the hero's state and revival countdown without waiting for a
 * message. heroCurState and skillGlow remember what is on screen, so repeated calls rebuild the
 * marks and the glow only when the state behind them has changed.
 */
#include "ui/mainMenu/mainHeaderInfo.h"

#include "dataMgr/guide.h"
#include "dataMgr/hero.h"
#include "dataMgr/vipStatus.h"
#include "player.h"
#include "ui/common/lord.h"
#include "ui/hero/toHero.h"
#include "ui/msgBox/msgBox.h"
#include "ui/vip/vip.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/sequenceAniHelper.h"
#include "vq/uiHelper.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr int shortName = 12;
}

UI_mainHeaderInfo::UI_mainHeaderInfo()
{
    openPlain("mainHeaderInfo.json");
    showStocks();
    for (const char* part : {"Image_head", "Image_level"}) onTap(part, [this] { tapHero(); });
    onTap("Image_vip", [this] { addUI(make<UI_vip>()); });
    showLevel();
    showVip();
    showPlayerName(*root, shortName);
    showHero();
    label("Label_power").setText(player.getPower());

    // showVip() draws the level and the active state but no points, so news of points alone needs
    // no redraw.
    listen<MSG::VIP>([this](VipNews what) {
        if (what != VipNews::POINTS) showVip();
    });
    listen<MSG::LV_CHANGED>([this] {
        showLevel();
        showSkillGlow();
    });
    listen<MSG::EXP_CHANGED>([this] { showLevel(); });
    listen<MSG::POWER_CHANGED>([this](std::int64_t power) { label("Label_power").setText(power); });
    listen<MSG::HERO_INFO_CHANGE>([this] { showHero(); });
    listen<MSG::SKILL_CHANGED>([this] { showSkillGlow(); });
    listen<MSG::CHANGE_CITYNAME>([this] { showPlayerName(*root, shortName); });
    listen<MSG::GUIDE_STEP>([this](int step) { onGuideStep(step); });
}

void UI_mainHeaderInfo::heartbeat(double)
{
    showHeroState();
}

void UI_mainHeaderInfo::showLevel()
{
    label("Label_lv").setText(player.getLv());
    widget<ProgressBar>("Bar_exp").setPercent(levelPercent());
}

void UI_mainHeaderInfo::showVip()
{
    label("Label_vip").setText(getStrByID(2522) + std::to_string(player.vipStatus->getLv()));
    widget<Image>("Image_vip").setImage(config.dirUI.common +
                                        (player.vipStatus->isActive() ? "main_vip_btn.png" : "main_vip_btn2.png"));
}

void UI_mainHeaderInfo::showHero()
{
    const auto sid = player.hero->getBaseInfo().sid;
    widget<Image>("Image_head").setImage(config.dirUI.headPicture(sid));
    showHeroState();
    showSkillGlow();
}

void UI_mainHeaderInfo::showHeroState()
{
    constexpr Color grey{56, 56, 56};
    const Hero::BaseInfo& info = player.hero->getBaseInfo();
    // Comes before the early return so that the countdown moves on while the state stays SLAIN.
    if (info.state == Hero::SLAIN) label("Label_relive").setText(vq::datetime::strTime1(info.reliveLeftTime));
    // heroCurState is empty at first, so the first call always draws.
    if (heroCurState == info.state) return;
    heroCurState = info.state;
    const bool marked = info.state == Hero::CAUGHT || info.state == Hero::LOST;
    auto& mark = widget<Image>("Image_state");
    mark.setVisible(marked);
    if (marked) mark.setImage(config.dirUI.common + (info.state == Hero::CAUGHT ? "hero_head_prison.png" : "tombstone.png"));
    label("Label_relive").setVisible(info.state == Hero::SLAIN);
    widget("Image_head").setTint(info.state == Hero::LOST ? grey : Color{});
}

void UI_mainHeaderInfo::showSkillGlow()
{
    const bool lit = player.hero->getSkillPoint() > 0 && player.hero->getBaseInfo().state == Hero::FREE;
    // Glow wanted and present, or neither: leaving here keeps a running animation from starting
    // over.
    if (lit == static_cast<bool>(skillGlow)) return;
    if (skillGlow) skillGlow->removeFromParent();
    skillGlow = nullptr;
    if (!lit) return;
    Node& head = widget("Image_head");
    skillGlow = vq::sequenceAniHelper::createAnimSprite("common", "heroHeadLight", 19, 0.1);
    skillGlow->setAdditive(true);
    skillGlow->setPosition(head.size().width / 2, head.size().height / 2);
    head.addChild(skillGlow);
}

void UI_mainHeaderInfo::tapHero()
{
    // A true result ends the tap here. Otherwise a message box explains the hero's state, with a
    // text of its own for SLAIN, and its callback runs leadToFallenHero().
    if (openLordHero(*this)) return;
    const bool slain = player.hero->getBaseInfo().state == Hero::SLAIN;
    const MsgBoxTexts texts{getStrByID(2518), getStrByID(slain ? 2524 : 2519), getStrByID(1209), ""};
    addModalUI(make<UI_msgBox>(texts, [this] { leadToFallenHero(*this); }));
}

void UI_mainHeaderInfo::onGuideStep(int step)
{
    constexpr int firstVisit = 1000, slideIn = 2002;
    const double way = 240 * vq::uiHelper::RA_scaleY;
    // Steps before 2002 hide the strip, except 1000. At 2002 it moves up by the full way, is made
    // visible only then, and slides back down, ending where it began.
    if (step < slideIn && step != firstVisit) layer->setVisible(false);
    if (step == slideIn)
        layer->run(action::sequence({action::moveBy(0.1, {0, way}), action::show(), action::moveBy(0.3, {0, -way})}));
}
