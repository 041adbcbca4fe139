/*
 * Opens the pages behind the main menu's further entries, such as options, gift codes and
 * language. Web pages go through openWebPage, which calls the Android bridge; the others are
 * screens of the game. The menu's constructor also closes the gap that a hidden gift code entry
 * would leave.
 */
#include "ui/options/mainMenuMore.h"

#include "dataMgr/functionSwitchMgr.h"
#include "engine/app.h"
#include "game.h"
#include "player.h"
#include "ui/mail/writeMail.h"
#include "ui/options/codeOption.h"
#include "ui/options/languageOption.h"
#include "ui/options/options.h"
#include "ui/options/pushConfig.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

bool onAndroid()
{
    return game.services.app->platform() == Platform::android;
}

bool inKorean()
{
    return vq::lang::getCurrentLangID() == vq::lang::Korean;
}

// Outside the game. An installation without the address has no such page.
void openWebPage(const std::string& address)
{
    // Does nothing on other platforms, without a bridge or with an empty address. The signature
    // names a Java method that takes one String and returns nothing.
    if (!onAndroid() || !game.services.bridge || address.empty()) return;
    game.services.bridge->call(game.className, "openUrl", {address}, "(Ljava/lang/String;)V");
}

}  // namespace

UI_mainMenuMore::UI_mainMenuMore()
{
    openPage("mainMenuMore.json", getStrByID(10700));
    onTap("Image_service", [this] {
        // Only players using Korean on Android are sent to the service page; all others get the
        // contact screen.
        if (onAndroid() && inKorean()) openWebPage(config.web.customerService);
        else addUI(make<UI_contactGM>());
    });
    onTap("Image_options", [this] { addUI(make<UI_options>()); });
    onTap("Image_push", [this] { addUI(make<UI_pushConfig>()); });
    onTap("Image_code", [this] { addUI(make<UI_codeOption>()); });
    onTap("Image_language", [this] { addUI(make<UI_languageOption>()); });
    onTap("Image_forum", [] { openWebPage(inKorean() ? config.web.communityKorean : config.web.community); });
    if (const LanguageTypeRow* language = game.data.languageType.bySid(vq::lang::getCurrentLangID()))
        widget<Image>("Image_flag").setImage(config.dirUI.common + language->icon);

    std::vector<Vec> places;                        // without gift codes the entries behind them move up
    const auto& entries = widget("Panel_entries").children();
    // All places are noted before any entry moves. With the third of five hidden, the fourth entry
    // takes the third place and the fifth the fourth. Visible entries cannot outnumber the places,
    // so the iterator stays within the list.
    for (const Ref<Node>& entry : entries) places.push_back(entry->position());
    widget("Panel_code").setVisible(player.functionSwitchMgr->getInfo().codeOption != 0);
    auto place = places.begin();
    for (const Ref<Node>& entry : entries)
        if (entry->visible()) entry->setPosition(*place++);
}

UI_contactGM::UI_contactGM()
{
    openPage("contactGM.json", getStrByID(10705));
    onTap("Button_write", [this] { addUI(make<UI_writeMail>(getStrByID(9014), getStrByID(9015), "", UI_writeMail::GAME_TEAM)); });
    onTap("Button_community", [] { openWebPage(config.web.community); });
}
