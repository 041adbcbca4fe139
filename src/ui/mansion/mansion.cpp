/*
 * Builds the hall from the table of ministers: each gets his figure, and those who can have news
 * also get a glow, which is remembered with their speech bubble in `news`. From then on
 * showLights() asks each of them again and shows or hides glow and bubble together. It runs once
 * at the end of the constructor and again whenever gift data or a mansion light message comes in.
 */
#include "ui/mansion/mansion.h"

#include "dataMgr/mansionMgr/mansionMgr.h"
#include "dataMgr/postmanAndEnvoyMgr.h"
#include "game.h"
#include "obj/alliance/unionDataUse.h"
#include "player.h"
#include "ui/mansion/minister.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"
#include "vq/uiEffect.h"

using namespace engine;

UI_mansion::UI_mansion()
{
    constexpr int mansion = 124400, belowBubble = -1;
    constexpr const char* silent = "";
    openPage("mansionUi.json", vq::lang::getStrByID(mansion));
    for (const Minister& minister : ministers) {
        Node& panel = widget(minister.panel);
        const auto ask = [this, &minister] { minister.openMenu(*this); };
        if (minister.isLight) {
            const Ref<Image> glow = vq::uiEffect::outLight1(minister.sid);
            panel.addChild(glow, belowBubble);
            Node& bubble = panel.get("Image_talk");
            onTap(bubble, ask, silent);
            news.push_back({minister.isLight, glow.get(), &bubble});
        }
        const Ref<Image> figure = ministerFigure(minister.sid);
        panel.addChild(figure, belowBubble);
        onTap(*figure, ask, silent);
    }
    initChatter();
    // Comes before showLights(), which reads the same unionWar through the envoy's test.
    player.postmanAndEnvoyMgr->unionWar.opens();
    showLights();
    untilRemoved(std::make_shared<UnionDataUse>()).prepare(dirtyType::UNIONGIFT, [this] { showLights(); });
    listen<MSG::MAIN_MENU_MANSION_LIGHT>([this] { showLights(); });
}

void UI_mansion::initChatter()
{
    constexpr double readable = 5;
    Node& bubble = widget("Panel_ZhuGong").get("Image_talk");
    const auto& sayings = game.data.mansionTalk;
    if (sayings.empty()) return bubble.setVisible(false);
    // The draw starts at 1, so one is taken off for the index: of 4 sayings a draw of 4 reads
    // index 3. An empty list has to be sorted out before, as it would make the range 1 to 0.
    label("Label_text").setText(sayings[static_cast<std::size_t>(game.random(1, static_cast<int>(sayings.size()))) - 1].str);
    bubble.run(action::sequence({action::delay(readable), action::hide()}));
}

void UI_mansion::showLights()
{
    for (const News& each : news) {
        const bool lit = each.isLight();
        each.glow->setVisible(lit);
        each.bubble->setVisible(lit);
    }
}
