/*
 * Changes the language of a running client and checks what follows from the server's answer. The
 * first test works on the state alone: a refusal leaves setting, push tag and current language
 * untouched, a success changes them together and asks for a restart. The second goes through the
 * screens, from an open building menu back to the login and into the city again.
 */
#include "clientTest.h"

#include "scene/scene.h"
#include "ui/ui.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

using namespace vq;

struct LanguageSwitch : StateTest {
    int tags() const { return bridge->count("setPushTag"); }
    std::optional<std::int64_t> stored() const { return game.services.settings->number("languageType"); }
    std::string itemName() const { return game.data.item.bySid(20302)->name; }
};

TEST_F(LanguageSwitch, ChangesEverythingOnSuccessOnly)
{
    login();
    auto phone = std::make_unique<ScriptedBridge>();
    // The raw pointer is taken before the ownership moves to the game's services; tags() goes on
    // counting through it.
    bridge = phone.get();
    game.services.bridge = std::move(phone);
    const engine::Ref<UI> screen = engine::make<UI>();
    const int tagsBefore = tags();

    lang::setCurrentLangID(lang::getCurrentLangID(), *screen);   // nothing to do
    settle();
    EXPECT_NE(num(server.lastOperation(), "type"), 8);
    EXPECT_FALSE(screen->loading());

    server.reply(22, 8, {{"result", 5}});
    for (int attempt = 1; attempt <= 2; ++attempt) {            // refused: the next try asks again
        // Clears the record, so that the second attempt must send its own operation and can't pass
        // on the first one's.
        server.forget();
        lang::setCurrentLangID(lang::Korean, *screen);
        EXPECT_TRUE(screen->loading());
        settle();
        EXPECT_EQ(server.lastOperation(), R"({"channel": 22, "type": 8, "langID": 4})"_json);
        EXPECT_FALSE(screen->loading());
        EXPECT_EQ(lang::getCurrentLangID(), lang::Chinese);
        EXPECT_FALSE(stored());
        EXPECT_EQ(tags(), tagsBefore);
    }

    server.reply(22, 8, {{"result", 0}});
    lang::setCurrentLangID(lang::Korean, *screen);
    settle();
    EXPECT_EQ(stored(), lang::Korean);
    // A second Settings object reads the file anew, which shows that the choice was written to
    // disk and not just kept in memory.
    EXPECT_EQ(engine::Settings(options.writableFolder + "settings.json").number("languageType"), lang::Korean);
    EXPECT_GT(tags(), tagsBefore);
    EXPECT_TRUE(game.isRestart);
    EXPECT_EQ(lang::getCurrentLangID(), lang::Korean);
    EXPECT_EQ(itemName(), "도시 이전권");
}

TEST_F(ClientTest, ANewLanguageReachesEveryScreen)
{
    login();
    tap(engine::Vec{320, 480});                                // a building, whose menu opens
    const engine::Ref<UI> screen = engine::make<UI>();
    game.curScene->addUI(screen);
    server.reply(22, 8, {{"result", 0}});
    lang::setCurrentLangID(lang::English, *screen);
    // The restart replaces the scene that held the menu and the added screen, so the test waits
    // for the login form.
    ASSERT_TRUE(stepUntil([this] { return shows("Button_login"); }));
    EXPECT_EQ(text("Button_login"), "Log in");
    look("english");
    login();
    look("englishCity");
}
