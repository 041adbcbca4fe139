/*
 * Holds the id of the current language and its table of texts, both shared by the whole client.
 * init takes the stored id or asks the device. A change goes through the server first, and only a
 * zero result stores the new id and restarts the client. Changing the id leaves the loaded table
 * alone; setTexts replaces it as a whole.
 */
#include "vq/lang.h"

#include "game.h"
#include "ui/ui.h"
#include "vq/httpCmd.h"

namespace vq::lang {
namespace {

constexpr const char* settingKey = "languageType";
int CurrentID = Chinese;
std::unordered_map<std::int64_t, std::string> langTable;

// Without a bridge or an answer it is Chinese; a language not listed here gives English.
int deviceLanguage()
{
    engine::NativeBridge* const bridge = game.services.bridge.get();
    if (!bridge) return Chinese;
    const auto ask = [&](const char* method) {
        return bridge->call(game.className, method, {}, "()Ljava/lang/String;");
    };
    const engine::NativeBridge::Result language = ask("getLocalLanguage");
    if (!language.ok) return Chinese;
    if (language.value == "zh") {
        const engine::NativeBridge::Result country = ask("getLocalCountry");
        // Any known country but CN means the traditional script, so zh with TW gives Chinese_tw;
        // an unanswered question gives Chinese.
        return country.ok && country.value != "CN" ? Chinese_tw : Chinese;
    }
    if (language.value == "ko") return Korean;
    if (language.value == "vi") return Vietnamese;
    if (language.value == "th") return THAI;
    return English;
}

void adopt(int id)
{
    CurrentID = id;
    if (game.services.settings) {
        game.services.settings->set(settingKey, std::int64_t{id});
        // Flushed at once, because the caller restarts the client right after this.
        game.services.settings->flush();
    }
    if (game.services.bridge)
        game.services.bridge->call(game.className, "setPushTag", {std::to_string(id)}, "(Ljava/lang/String;)V");
}

}  // namespace

void init()
{
    const std::optional<std::int64_t> stored =
        game.services.settings ? game.services.settings->number(settingKey) : std::nullopt;
    CurrentID = stored ? static_cast<int>(*stored) : deviceLanguage();
}

int getCurrentLangID()
{
    return CurrentID;
}

std::string getStrByID(std::int64_t id, std::string_view otherwise)
{
    const auto found = langTable.find(id);
    return found == langTable.end() ? std::string(otherwise) : found->second;
}

void setCurrentLangID(int id, UI& screen)
{
    if (id == CurrentID) return;
    // Captures only the id, so the reply does not depend on the screen still being there. The
    // default of -1 makes an empty record, as a silent server leaves, count as a failure and not
    // as result 0.
    HttpCmd request = operation(22, 8, {{"langID", id}}, [id](const Record& result) {
        if (num(result, "result", -1) != 0) return;
        adopt(id);
        game.restart();
    });
    request.hideLoading = screen.showLoading();
    httpCmdSequence.send(std::move(request));
}

std::string fileOf(int id)
{
    // Vietnamese and THAI have no case here and read the English table.
    switch (id) {
    case Chinese: return "data/lang/Chinese.tab";
    case Chinese_tw: return "data/lang/Chinese_tw.tab";
    case Korean: return "data/lang/Korean.tab";
    default: return "data/lang/English.tab";
    }
}

void setTexts(std::unordered_map<std::int64_t, std::string> texts)
{
    langTable = std::move(texts);
}

}  // namespace vq::lang
