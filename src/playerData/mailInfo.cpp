/*
 * Turns a server row into a mail with finished texts, and a mail into the two short lines of a
 * list. The constructor reads the row by position and sends title and content through templateText
 * when the row is marked as a template. headingOf works later on these finished texts and needs no
 * row any more.
 */
#include "playerData/mailInfo.h"

#include "playerData/lordName.h"
#include "vq/common.h"
#include "vq/lang.h"

#include <algorithm>
#include <charconv>
#include <tuple>
#include <utility>

namespace {

enum Place : std::size_t { ID, TYPE, SEND_ID, SEND_NAME, TITLE, CONTENT, ANNEX, DATETIME, STATE, TEMPLATE };

bool isNumber(const std::string& text)
{
    std::int64_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text has to be used up: "12a" stops before its end and fails, and an empty text is
    // an error.
    return error == std::errc() && end == text.data() + text.size();
}

void replaceAll(std::string& text, const std::string& what, const std::string& with)
{
    // The search goes on behind the inserted text, so a value that contains its own placeholder is
    // not replaced again and the loop ends.
    for (std::size_t at = text.find(what); at != std::string::npos; at = text.find(what, at + with.size()))
        text.replace(at, what.size(), with);
}

}  // namespace

std::string templateText(const Record& pair)
{
    if (!pair.is_array()) return vq::text(pair);
    const std::string id = vq::text(pair, 0);
    if (!isNumber(id)) return id;
    std::string text = vq::lang::getStrByID(vq::num(pair, 0));
    const Record& values = vq::at(pair, 1);
    // Names and values come in pairs; a last name without a value is left out.
    for (std::size_t i = 0; i + 1 < values.size(); i += 2) {
        const std::string name = vq::text(values, i);
        const std::size_t textNumber = name.find("lid");
        // At least one character must follow "lid": "lid1" fetches a text by number, a plain "lid"
        // inserts the value itself.
        const bool byNumber = textNumber != std::string::npos && textNumber + 3 < name.size();
        replaceAll(text, "%" + name + "%", byNumber ? vq::lang::getStrByID(vq::num(values, i + 1)) : vq::text(values, i + 1));
    }
    return text;
}

// STATE packs two facts: 21 gives 21 % 10 = 1, so read, and box 21 / 10 + 1 = 3.
MailInfo::MailInfo(const Record& row)
    : id(vq::num(row, ID)), type(static_cast<int>(vq::num(row, TYPE))), sendId(vq::num(row, SEND_ID)),
      sendName(vq::text(row, SEND_NAME)), annex(vq::at(row, ANNEX)), datetime(vq::num(row, DATETIME)),
      isRead(vq::num(row, STATE) % 10 != 0), mailBoxType(static_cast<int>(vq::num(row, STATE) / 10) + 1)
{
    const bool isTemplate = vq::num(row, TEMPLATE) == 1;
    title = isTemplate ? templateText(vq::at(row, TITLE)) : vq::text(row, TITLE);
    if (type == BEING_SCOUTED) content = vq::lang::getStrByID(7955);
    else content = isTemplate ? templateText(vq::at(row, CONTENT)) : vq::text(row, CONTENT);
}

MailHeading headingOf(const MailInfo& mail)
{
    constexpr int shortText = 10, longText = 20;
    constexpr std::size_t tag = 1;
    std::string title = mail.title, description = mail.content;
    for (std::string* text : {&title, &description}) std::ranges::replace(*text, '|', ' ');     // it parts lines in the reader
    switch (mail.type) {
    case BATTLE: return {vq::lang::getStrByID(9013), vq::common::omitString(title, longText)};
    case BOSS_ATTACK: return {vq::lang::getStrByID(11704), vq::common::omitString(description, longText)};
    // The sender takes the place of the title, and the old title that std::exchange returns
    // becomes the description; the content is not shown.
    case LETTER: description = std::exchange(title, lordName(vq::text(mail.annex, tag), mail.sendName)); break;
    case EVENT_POINTS:
    case EVENT_RANK: std::tie(title, description) = vq::common::splitString(std::string(title), ' '); break;
    default: break;
    }
    return {vq::common::omitString(title, shortText), vq::common::omitString(description, longText)};
}
