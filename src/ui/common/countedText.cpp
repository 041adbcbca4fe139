/*
 * Ties an edit box of several lines to a counter of words, where two columns make one word.
 */
#include "ui/common/countedText.h"

#include "vq/common.h"

using namespace engine;

CountedText::CountedText(Node& layout, int words, const std::string& text)
{
    constexpr int columns = 2;
    field = vq::uiHelper::labelBind2EditBox(layout.get<Label>("Label_text"));
    field->setSeveralLines(layout.get<ListView>("ListView_text"));
    // The limit is in columns: 10 words allow 20.
    field->setMaxLength(columns * words);
    // The counter is held by reference, so the layout must live as long as the field can call
    // this.
    const auto count = [&counter = layout.get<Label>("Label_count"), words](const std::string& now) {
        // Rounds up, so 5 columns count as 3 words.
        const int used = (vq::common::utf8_strLen(now) + columns - 1) / columns;
        counter.setText(std::to_string(used) + "/" + std::to_string(words));
    };
    field->setOnChangedHandle(count);
    field->addTypingCallBack(count);
    field->setString(text);
}
