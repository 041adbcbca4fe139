/*
 * Brings a line from reading order into drawing order with FriBidi; a line without right-to-left
 * characters, or one that the library cannot convert, comes back as it was.
 */
#include "engine/text.h"

#include <fribidi.h>

#include <algorithm>

namespace engine {
namespace {

bool runsLeft(char32_t c)
{
    return (c >= 0x0590 && c < 0x0900) || (c >= 0xFB1D && c < 0xFE00) || (c >= 0xFE70 && c < 0xFEFF);
}

}  // namespace

std::u32string inDrawingOrder(std::u32string line)
{
    if (std::none_of(line.begin(), line.end(), runsLeft)) return line;
    const std::vector<FriBidiChar> logical(line.begin(), line.end());
    std::vector<FriBidiChar> visual(logical.size() + 1);
    // Neutral: the library takes the line's direction from its first letter that has one.
    FriBidiParType direction = FRIBIDI_PAR_ON;
    if (!fribidi_log2vis(logical.data(), static_cast<FriBidiStrIndex>(logical.size()), &direction, visual.data(), nullptr,
                         nullptr, nullptr)) {
        return line;
    }
    visual.pop_back();
    std::erase(visual, FRIBIDI_CHAR_FILL);              // where two letters became one
    return {visual.begin(), visual.end()};
}

}  // namespace engine
