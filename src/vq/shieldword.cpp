/*
 * Loads a list of words and masks them in text. init() has to run before shield(), which otherwise
 * finds no words and returns the text as it came. The table holds views into `list`, so that
 * string must not change while they are in use.
 */
#include "vq/shieldword.h"

#include "engine/processorTime.h"
#include "engine/services.h"
#include "game.h"
#include "vq/common.h"

#include <fmt/format.h>

#include <algorithm>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace vq::shieldword {
namespace {

std::string list;                                                                   // a word a line
std::unordered_map<std::string_view, std::vector<std::string_view>> words;          // by their first character, long ones first

// Gives the first match from the table found anywhere in the text, or null; the pointer leads into
// `words` and is dead after the next init().
const std::string_view* findListed(std::string_view text)
{
    for (std::size_t at = 0; at < text.size(); at += common::characterSize(text, at)) {
        const auto group = words.find(text.substr(at, common::characterSize(text, at)));
        if (group == words.end()) continue;
        for (const std::string_view& word : group->second)
            if (text.find(word) != text.npos) return &word;
    }
    return nullptr;
}

}  // namespace

void init()
{
    const double begin = engine::processorTime();
    // Goes first, since the keys and words point into the text that the next line replaces.
    words.clear();
    list = engine::readFile("data/words.txt").value_or("");
    for (std::size_t at = 0; at < list.size();) {
        const std::size_t end = std::min(list.find('\n', at), list.size());
        std::string_view word = std::string_view(list).substr(at, end - at);
        if (word.ends_with('\r')) word.remove_suffix(1);
        // A word of stars would be found again in its own mask.
        if (word.find_first_not_of('*') != word.npos) words[word.substr(0, common::characterSize(word, 0))].push_back(word);
        at = end + 1;
    }
    for (auto& [first, group] : words)
        std::ranges::stable_sort(group, std::greater(), &std::string_view::size);
    debugPrint(fmt::format("shieldword load finished, cost time: {}", engine::processorTime() - begin));
}

std::string shield(std::string text)
{
    // Each mask turns at least one other byte into a star, so the loop ends.
    while (const std::string_view* word = findListed(text)) {
        for (std::size_t at = 0; (at = text.find(*word, at)) != text.npos; at += word->size())
            text.replace(at, word->size(), word->size(), '*');
    }
    return text;
}

}  // namespace vq::shieldword
