#pragma once

#include "engine/geometry.h"
#include "engine/textures.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Laid-out text: where each character stands, in points from the lower left corner of the block.
class TextBlock
{
public:
    struct Style {
        double points = 22;
        bool bold = false;
        double width = 0;        // lines are wrapped to it; 0: only where the text breaks itself
        double alignment = 0;    // 0 left, 0.5 centre, 1 right
        int lines = 0;           // at most; a longer text ends with an ellipsis
    };
    struct Glyph {
        char32_t character;
        float x, y;              // of the pen, on the baseline
    };
    TextBlock() = default;
    TextBlock(std::string_view text, const Style& style);

    // A text that is too high for its place gets smaller letters, down to two thirds, before it is cut.
    static TextBlock fitted(std::string_view text, Style style, double height);

    double width() const { return widest; }
    double height() const;
    int lines() const { return lineCount; }
    Vec end() const { return lastPen; }                 // where the next character would stand: the line's lower edge
    const Style& style() const { return form; }
    const std::vector<Glyph>& glyphs() const { return placed; }

    // The pictures of the glyphs at the size last asked for, kept from frame to frame.
    struct Drawn {
        Region region;
        float left = 0, top = 0; // pixels from the pen to the picture's upper left corner, upward
        bool coloured = false;   // keeps its own colours
        int asked = 0;           // in this frame, last
    };
    const std::vector<const Drawn*>& drawn(Textures& textures, int pixelSize, int outline) const;

private:
    Style form;
    double widest = 0;
    Vec lastPen;
    int lineCount = 0;
    bool brokenWord = false;     // one was longer than its line
    std::vector<Glyph> placed;
    struct Kept {
        int generation = 0, pixelSize = 0, outline = 0;
        std::vector<const Drawn*> glyphs;
    };
    mutable Kept kept[2];        // the text and its outline
};

// The fonts. Sizes are pixels an em; without any font the text is invisible, reported once.
double advanceOf(char32_t character, bool bold);   // in ems
const TextBlock::Drawn& drawnGlyph(Textures& textures, char32_t character, bool bold, int pixelSize, int outline);
void letGlyphsGo(Textures& textures);              // those that no text has asked for in a while
void moveGlyphs(Textures& textures);               // see Textures::startMoving

// A line in the order in which it is drawn: Arabic and Hebrew run from right to left, Arabic letters join.
std::u32string inDrawingOrder(std::u32string line);

}  // namespace engine
