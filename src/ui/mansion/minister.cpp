/*
 * Defines who stands in the hall: his pictures, his panel, the test for news and what a tap on him
 * does. The hall calls these functions through plain pointers and passes itself as the parent of
 * what opens. Some taps just open a screen, while the general, the envoy and the scout first check
 * something or mark news as seen.
 */
#include "ui/mansion/minister.h"

#include "dataMgr/hero.h"
#include "dataMgr/mansionMgr/mansionMgr.h"
#include "dataMgr/postmanAndEnvoyMgr.h"
#include "player.h"
#include "ui/common/askToJoin.h"
#include "ui/gift/giftPerson.h"
#include "ui/hallOfWar/hallOfWar.h"
#include "ui/hero/toHero.h"
#include "ui/mail/mail.h"
#include "ui/mansion/manager.h"
#include "ui/mansion/primeminister.h"
#include "vq/lang.h"
#include "vq/sequenceAniHelper.h"

using vq::lang::getStrByID;

namespace {

template <class Screen> void open(UI& mansion)
{
    mansion.addUI(make<Screen>());
}

// If openLordHero() can't do it, a slain hero is shown at once; in any other state a box explains
// first and its button leads there.
void askGeneral(UI& mansion)
{
    if (openLordHero(mansion)) return;
    if (player.hero->getBaseInfo().state == Hero::SLAIN) return leadToFallenHero(mansion);
    const MsgBoxTexts lost{getStrByID(2518), getStrByID(2519), getStrByID(2520), {}};
    // The reference keeps the hall in memory until the box is answered.
    mansion.addModalUI(make<UI_msgBox>(lost, [alive = Ref<UI>(&mansion)] { leadToFallenHero(*alive); }));
}

void askEnvoy(UI& mansion)
{
    if (!inAlliance(mansion, {getStrByID(6034), getStrByID(8179), getStrByID(6035), getStrByID(6036)})) return;
    // Only a member of an alliance gets this far, so for others the news isn't marked as seen.
    player.postmanAndEnvoyMgr->unionWar.seen();
    mansion.addUI(make<UI_hallOfWar>(getStrByID(1823)));
}

void askScout(UI& mansion)
{
    player.postmanAndEnvoyMgr->mail.seen();
    open<UI_mail>(mansion);
}

}  // namespace

// The lord's tap is an empty function and not null, because the hall calls openMenu without a
// check. Only isLight may be null.
const std::vector<Minister> ministers{
    {"zhg", "Panel_ZhuGong", nullptr, [](UI&) {}},
    {"cx", "Panel_ChengXiang", [] { return player.mansionMgr->primeMinisterMgr.isLight(); }, open<UI_PrimeMinister>},
    {"jj", "Panel_JiangJun", [] { return player.mansionMgr->generaMgr.isLight(); }, askGeneral},
    {"lg", "Panel_LiGuan", [] { return player.mansionMgr->protocolOfficerMgr.isLight(); }, open<UI_giftPerson>},
    {"zg", "Panel_ZongGuan", nullptr, open<UI_manager>},
    {"sz", "Panel_ShiZhe", [] { return player.postmanAndEnvoyMgr->unionWar.isLit(); }, askEnvoy},
    {"ch", "Panel_ChiHou", [] { return player.postmanAndEnvoyMgr->mail.grown(); }, askScout}};

Ref<engine::Image> ministerFigure(const std::string& sid)
{
    using namespace vq::sequenceAniHelper;
    Ref<engine::Image> figure = createAnimSprite("fudi", sid, 6, 0.2, LOOP_FROM_RANDOM);
    figure->setAnchor(0, 0);
    return figure;
}
