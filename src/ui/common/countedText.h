#pragma once

#include "ui/ui.h"
#include "vq/uiHelper.h"

// A text of several lines that may have so many words, with a counter: two columns are a word. The layout has Label_text,
// alone in ListView_text, and Label_count.
class CountedText
{
public:
    CountedText(Node& layout, int words, const std::string& text);
    const std::string& text() const { return field->getString(); }

private:
    Ref<vq::uiHelper::EditboxCtrl> field;
};
