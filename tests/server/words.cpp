/*
 * Packs a text in four languages into one record under a marker field, and later replaces each
 * such record in a reply by the text of one language.
 */
#include "server/words.h"

#include "vq/text.h"

namespace standIn {

namespace {
constexpr const char* unspoken = "inEachLanguage";              // the field that holds the texts in a record
}

Record Words::with(const std::string& value) const
{
    Record texts;
    for (const int language : {vq::lang::Chinese, vq::lang::Chinese_tw, vq::lang::English, vq::lang::Korean})
        texts[std::to_string(language)] = vq::format(in(language), value);
    return {{unspoken, texts}};
}

void to_json(Record& record, const Words& words)
{
    record = words.with("");
}

void speak(Record& reply, int language)
{
    if (!reply.is_structured()) return;
    // A copy, because the assignment at the end overwrites the record that holds these texts.
    const Record texts = vq::at(reply, unspoken);
    if (texts.is_null()) {
        for (Record& part : reply) speak(part, language);
        return;
    }
    const auto text = texts.find(std::to_string(language));
    // An unknown language gets the English text.
    reply = text != texts.end() ? *text : texts[std::to_string(vq::lang::English)];
}

}  // namespace standIn
