#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>

class UI;

// Every shown text comes from the table of the current language, by number.
namespace vq::lang {

enum ID { Chinese = 1, Chinese_tw, English, Korean, Vietnamese, THAI };   // also the `sid` of `game.data.languageType`

void init();                                                    // stored choice, else the device's language
int getCurrentLangID();
std::string getStrByID(std::int64_t id, std::string_view otherwise = {});

// Asks the server; on success the choice is stored and the client restarts. `screen` shows the spinner meanwhile.
void setCurrentLangID(int id, UI& screen);

std::string fileOf(int id);                                     // its texts, e.g. "data/lang/Korean.tab"
void setTexts(std::unordered_map<std::int64_t, std::string> texts);

}  // namespace vq::lang
