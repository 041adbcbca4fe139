/*
 * Runs the bottom bar: it opens features, switches the scene and keeps reminders, chat and the
 * conflict mark current through messages. wire() gives the feature buttons one shared route that
 * closes open screens first, while the scene button has its own in switchScene(). The icon on that
 * button is derived in reset() from the scene and the open screens, and the conflict mark depends
 * on the icon, so reset() redraws it too. Once mapSwitching is set, the scene button and the
 * feature buttons do nothing more.
 */
#include "ui/mainMenu/mainMenu.h"

#include "dataMgr/chatRoom.h"
#include "dataMgr/guide.h"
#include "dataMgr/itemShopMgr.h"
#include "dataMgr/mansionMgr/mansionMgr.h"
#include "dataMgr/marchMgr.h"
#include "dataMgr/postmanAndEnvoyMgr.h"
#include "dataMgr/serverMgr.h"
#include "game.h"
#include "obj/alliance/alliance.h"
#include "player.h"
#include "playerData/lordName.h"
#include "scene/cityMap.h"
#include "scene/guideBattle.h"
#include "scene/kingdomMap.h"
#include "ui/chat/chatRoom.h"
#include "ui/guide/guideSteps.h"
#include "ui/guide/guideUnion.h"
#include "ui/item/shopItem.h"
#include "ui/mail/mail.h"
#include "ui/options/mainMenuMore.h"
#include "ui/quest/questMain.h"
#include "ui/union/findUnion.h"
#include "ui/union/unionMain.h"
#include "vq/lang.h"
#include "vq/uiEffect.h"
#include "vq/uiHelper.h"

#include <fmt/format.h>

using namespace engine;
using vq::lang::getStrByID;

namespace {

std::string chatText(const ChatInfo& chat)
{
    return lordName(chat.srcUnion, chat.srcName) + ": " + (chat.translate.empty() ? chat.text : chat.translate);
}

struct ChatLook {
    int prefix;
    Color color;
};

ChatLook chatLook(const ChatInfo& chat)
{
    switch (chat.type) {
    case ChatInfo::ALLIANCE: return {3614, {14, 190, 255}};
    case ChatInfo::PRIVATE: return {3629, {50, 242, 77}};
    default:
        const bool home = chat.srcServerId == player.serverMgr->getMyServerID();
        return {3613, home ? Color{243, 123, 46} : Color{248, 122, 106}};
    }
}

}  // namespace

UI_mainMenu::UI_mainMenu(Scene* host_) : host(host_)
{
    openPlain("mainMenu.json");
    // Not through wire(), as switchScene() must still see whether screens are open.
    onTap("Button_scene", [this] { switchScene(); }, host->mapLevel == Scene::CITY ? "openMap.wav" : "closeMap.wav");
    wire("Button_quest", [this] { addUI(make<UI_questMain>()); });
    wire("Button_union", [this] { openAlliance(); });
    wire("Button_shop", [this] {
        // With false from dataPrepare() nothing opens here; the ITEM_SHOP listener below opens the
        // shop when that message comes.
        if (player.itemShopMgr->dataPrepare(true, [this] { return showLoading(); })) addUI(make<UI_shopItem>());
    });
    wire("Button_mail", [this] {
        player.postmanAndEnvoyMgr->mail.seen();
        addUI(make<UI_mail>());
    });
    wire("Button_more", [this] { addUI(make<UI_mainMenuMore>()); });
    onTap("Panel_chat", [this] {
        closeAll();
        addModalUI(make<UI_chatRoom>());
    });

    reset();
    player.postmanAndEnvoyMgr->mail.opens();
    player.postmanAndEnvoyMgr->unionWar.opens();
    showReminders();
    showChat();

    listen<MSG::CHATINFO_NEW>([this](const ChatNews& news) {
        if (news.type == ChatRoom::NOTICES) return;
        showChat();
        // A withdrawn line changes the display but is nothing new to blink for.
        if (news.withdrawn) return;
        Label& newest = label("Label_chat2");
        // A blink still running is dropped, and the closing show() leaves the label visible
        // whatever phase the blinking ended in.
        newest.stopAllActions();
        newest.run(action::sequence({action::blink(3, 6), action::show()}));
    });
    listen<MSG::ITEM_SHOP>([this] { addUI(make<UI_shopItem>()); });
    listen<MSG::MARCH_MANAGER>([this] { showConflict(); });
    listen<MSG::MAIN_MENU_MANSION_LIGHT>([this] { showReminders(); });
    guideSteps(*this, {{{2003, 7015}, "Button_scene"}, {{3002, 7004}, "Button_union"}}, [this](int step) { onGuideStep(step); });
}

// Every feature replaces the screens that are open.
void UI_mainMenu::wire(const char* button, std::function<void()> open)
{
    onTap(button, [this, open = std::move(open)] {
        if (mapSwitching) return;
        // Must precede open(), or the new screen would be closed along with the old ones.
        closeAll();
        open();
    }, host->mapLevel == Scene::CITY ? "openMap.wav" : "closeMap.wav");
}

void UI_mainMenu::reset()
{
    const bool screensOpen = host->countUI(Type::normal) > 0;
    const bool inCity = host->mapLevel == Scene::CITY;
    // In the city the button shows the map with nothing open and the city with a screen open; in
    // the kingdom it is the other way round. The guide battle always shows the city.
    const Icon next = inCity != screensOpen && host->mapLevel != Scene::GUIDE_BATTLE ? TO_MAP : TO_CITY;
    // iconType starts as NONE, so the first call always sets the picture.
    if (next == iconType) return;
    iconType = next;
    widget<Image>("Button_scene").setImage(config.dirUI.common + (next == TO_CITY ? "menu_city.png" : "menu_map.png"));
    showConflict();
}

void UI_mainMenu::switchScene()
{
    if (mapSwitching) return;
    // While screens are open the button only closes them, back to the scene beneath.
    if (host->mapLevel != Scene::GUIDE_BATTLE && host->countUI(Type::normal) > 0) return closeAll();
    // Set before the exit animation starts, so that a second tap cannot start another change.
    mapSwitching = true;
    // An unfinished tutorial leads from the city into the guide battle instead of the kingdom;
    // from a scene other than the city the way goes to the city.
    if (host->mapLevel == Scene::CITY && !player.guide->isFinished()) {
        host->onExitAnim([] {
            make<GuideBattle>()->enter();
            player.guide->stepEx({2003, 2015, 7012, 7015});
        });
    } else if (host->mapLevel == Scene::CITY) host->onExitAnim([] { make<kingdomMap>()->enter(); });
    else host->onExitAnim([] { make<cityMap>(false)->enter(); });
}

void UI_mainMenu::openAlliance()
{
    // Until the tutorial is finished the button opens guide pages, a different one at step 1004,
    // whether or not the player has an alliance.
    if (!player.guide->isFinished()) {
        constexpr int joining = 1004;
        if (player.guide->getCurStep() == joining) addUI(make<UI_guideUnionCreate>());
        else addUI(make<UI_guideUnionMain>());
        player.guide->stepEx({3002, 7004});
        return;
    }
    if (player.getAlliance()->getUnionID() != 0) {
        player.postmanAndEnvoyMgr->unionWar.seen();
        addUI(make<UI_unionMain>());
    } else {
        addUI(make<UI_findUnion>());
    }
}

void UI_mainMenu::showConflict()
{
    constexpr int mapButtonLight = 3;
    const bool shown = iconType == TO_MAP && player.marchMgr->getConflict();
    widget("Image_conflict").setVisible(shown);
    // Only a change goes on; otherwise the glow would be rebuilt at each march message.
    if (shown == static_cast<bool>(conflictGlow)) return;
    if (conflictGlow) conflictGlow->removeFromParent();
    conflictGlow = nullptr;
    if (!shown) return;
    auto& button = widget<Image>("Button_scene");
    conflictGlow = vq::uiEffect::inLight(button, mapButtonLight);
    button.addChild(conflictGlow);
}

void UI_mainMenu::showReminders()
{
    constexpr vq::uiEffect::Sequence light{"common", "mainMenu_reminder", 19, 0.1};
    vq::uiEffect::loopIn(widget("Panel_mailEffect"), player.postmanAndEnvoyMgr->mail.isLit(), light);
    vq::uiEffect::loopIn(widget("Panel_unionEffect"), player.postmanAndEnvoyMgr->unionWar.isLit(), light);
}

void UI_mainMenu::showChat()
{
    const auto show = [this](const char* line, const ChatLine& chat) {
        if (!chat) return label(line).setText("");
        const ChatLook look = chatLook(*chat);
        label(line).setText(fmt::format("[{}]{}", getStrByID(look.prefix), chatText(*chat)));
        label(line).setTextColor(look.color);
    };
    show("Label_chat1", player.chatRoom->getPenultChatInfo());
    show("Label_chat2", player.chatRoom->getLastChatInfo());
}

// Early steps of the tutorial have the screen to themselves; then the bar slides in.
void UI_mainMenu::onGuideStep(int step)
{
    constexpr int firstVisit = 1000, slideIn = 2002, chatShown = 8008;
    const double way = 240 * vq::uiHelper::RA_scaleY;
    if (step < slideIn && step != firstVisit) layer->setVisible(false);
    // The bar moves down by 240 scaled units, is shown and slides back up to where it stood.
    if (step == slideIn)
        layer->run(action::sequence({action::moveBy(0.1, {0, -way}), action::show(), action::moveBy(0.3, {0, way})}));
    // Steps before 8008 hide the chat panel, 8008 shows it, and later steps leave it as it is.
    if (step <= chatShown) widget("Panel_chat").setVisible(step == chatShown);
    if (step == chatShown) player.guide->stepEx({chatShown});
}
