/*
 * Lays out UTF-8 text as positioned glyphs, and fetches their pictures when drawn. The constructor
 * decodes the text, breaks it into lines, cuts surplus lines with an ellipsis, puts each line into
 * drawing order and then places its characters from the top line down, with y pointing up.
 * fitted() repeats this at smaller sizes until the text fits a height. drawn() keeps the glyph
 * pictures in the order of the placed characters until size, outline or texture generation change.
 */
#include "engine/text.h"

#include <algorithm>
#include <string>

namespace engine {
namespace {

constexpr double lineHeight = 1.25;     // in ems
constexpr char32_t breakMark = 0x200B;  // a zero-width space
constexpr char32_t ellipsis = U'…';
constexpr double baseline = 0.27;       // above the line's lower edge: capitals and Chinese characters look centred

// Marks that only tell how their neighbours look, such as between the parts of an emoji.
bool isInvisible(char32_t c)
{
    // The break mark itself is not among these, since line breaking still needs it.
    return (c > breakMark && c < 0x2010) || (c >= 0xFE00 && c < 0xFE10) || (c >= 0x1F3FB && c < 0x1F400) || c == 0xFEFF;
}

// Broken bytes become a question mark.
std::u32string decode(std::string_view text)
{
    std::u32string result;
    result.reserve(text.size());
    for (std::size_t i = 0; i < text.size();) {
        const auto lead = static_cast<unsigned char>(text[i++]);
        const int more = lead < 0x80 ? 0 : lead >= 0xF0 && lead < 0xF5 ? 3 : lead >= 0xE0 && lead < 0xF0 ? 2
                         : lead >= 0xC2 && lead < 0xE0 ? 1 : -1;
        // The mask keeps the lead byte's payload: E4 B8 AD gives 4, then 0x138, then 0x4E2D.
        char32_t character = more <= 0 ? lead : lead & (0x3Fu >> more);
        int read = 0;
        while (read < more && i < text.size() && (static_cast<unsigned char>(text[i]) & 0xC0) == 0x80) {
            character = character << 6 | (static_cast<unsigned char>(text[i++]) & 0x3F);
            ++read;
        }
        // A sequence cut short gives one question mark; the byte that interrupted it is read
        // afresh as a lead.
        if (more < 0 || read < more) character = U'?';
        if (isInvisible(character)) continue;
        // Other control characters, such as a carriage return, vanish.
        if (character >= U' ' || character == U'\n') result.push_back(character);
        else if (character == U'\t') result.push_back(U' ');
    }
    return result;
}

bool contains(std::u32string_view set, char32_t character)
{
    return set.find(character) != std::u32string_view::npos;
}

bool isPlaced(char32_t character)
{
    return character != U' ' && character != breakMark;
}

// Chinese, Japanese and Korean texts break between any two characters, save before a closing mark or after an opening one.
bool breaksBetween(char32_t before, char32_t after)
{
    // No break before a further space, so a run of spaces stays together at the end of the old
    // line.
    if (before == U' ' || before == U'-') return after != U' ';
    const auto isIdeograph = [](char32_t c) { return c >= 0x2E80; };
    if (!isIdeograph(before) && !isIdeograph(after)) return false;
    return !contains(U"，。、！？；：）】》」』”’％,.!?;:)]%…", after) && !contains(U"（【《「『“‘([", before);
}

}  // namespace

TextBlock::TextBlock(std::string_view text, const Style& style) : form(style)
{
    struct Line {
        std::size_t from, to;
        double width;
    };
    const std::u32string characters = decode(text);
    const bool marked = contains(characters, breakMark);    // it then ends its lines there and nowhere else
    const auto widthOf = [&](char32_t character) { return isPlaced(character) || character == U' ' ? advanceOf(character, form.bold) * form.points : 0; };
    const auto advance = [&](std::size_t i) { return widthOf(characters[i]); };
    std::vector<Line> rows;
    std::size_t from = 0, lastBreak = 0;
    double width = 0, widthAtBreak = 0;
    // With a width to fit, spaces and break marks at the end are dropped, so they do not shift
    // centred or right-aligned lines.
    const auto endLine = [&](std::size_t to, double lineWidth) {
        while (to > from && !isPlaced(characters[to - 1]) && form.width > 0) lineWidth -= advance(--to);
        rows.push_back({from, to, lineWidth});
    };
    for (std::size_t i = 0; i < characters.size(); ++i) {
        if (characters[i] == U'\n') {
            endLine(i, width);
            from = lastBreak = i + 1;
            width = widthAtBreak = 0;
            continue;
        }
        const double step = advance(i);
        if (i > from && (marked ? characters[i - 1] == breakMark : breaksBetween(characters[i - 1], characters[i]))) {
            lastBreak = i;
            widthAtBreak = width;
        }
        // Spaces may hang over the edge, as only visible characters start a new line. The 0.01
        // forgives rounding, and i > from keeps at least one character in each line.
        if (form.width > 0 && i > from && isPlaced(characters[i]) && width + step > form.width + 0.01) {
            if (lastBreak <= from) {            // a word longer than the line
                lastBreak = i;
                widthAtBreak = width;
                brokenWord = true;
            }
            endLine(lastBreak, widthAtBreak);
            // What follows the break moves on to the next line: with 95 used and the break at 70,
            // it starts with 25.
            width -= widthAtBreak;
            from = lastBreak;
            widthAtBreak = 0;
        }
        width += step;
    }
    // Empty text has no lines at all, while a newline at the end leaves an empty last line.
    if (!characters.empty()) endLine(characters.size(), width);

    const bool cut = form.lines > 0 && std::ssize(rows) > form.lines;
    if (cut) {
        rows.resize(form.lines);
        Line& last = rows.back();
        // The last line kept gives up characters until the ellipsis fits behind it, and never ends
        // in a space before it.
        while (last.to > last.from && (!isPlaced(characters[last.to - 1]) || last.width + widthOf(ellipsis) > form.width)) {
            last.width -= advance(--last.to);
        }
    }
    lineCount = static_cast<int>(rows.size());
    std::vector<std::u32string> lines;
    for (Line& row : rows) {
        const std::u32string line = characters.substr(row.from, row.to - row.from);
        lines.push_back(inDrawingOrder(cut && &row == &rows.back() ? line + ellipsis : line));
        // The added ellipsis also makes the two differ, so its width is counted here.
        if (lines.back() != line) {                     // joined letters are narrower
            row.width = 0;
            for (const char32_t character : lines.back()) row.width += widthOf(character);
        }
        widest = std::max(widest, row.width);
    }
    const double room = form.width > 0 ? form.width : widest;
    placed.reserve(characters.size());
    double y = height();
    // For text without lines: half a line below the zero height, so that a line standing there
    // would be centred on it.
    lastPen = {room * form.alignment, -lineHeight * form.points / 2};
    for (std::size_t i = 0; i < rows.size(); ++i) {
        y -= lineHeight * form.points;
        // With a room of 200, a line of 140 and an alignment of 0.5 the line starts at 30.
        double x = (room - rows[i].width) * form.alignment;
        for (const char32_t character : lines[i]) {
            if (isPlaced(character)) {
                placed.push_back({character, static_cast<float>(x), static_cast<float>(y + baseline * form.points)});
            }
            x += widthOf(character);
        }
        lastPen = {x, y};
    }
}

TextBlock TextBlock::fitted(std::string_view text, Style style, double height)
{
    constexpr double smallest = 2.0 / 3, step = 0.95, belowLetters = 0.25;
    const double least = style.points * smallest;
    // Seven steps at most, to about 0.7 of the size, since an eighth would fall below two thirds.
    // A single line with no broken word is taken whatever its height.
    for (;; style.points *= step) {
        TextBlock block(text, style);
        const double room = height + belowLetters * style.points;
        if (!block.brokenWord && (block.lineCount <= 1 || block.height() <= room)) return block;
        if (style.points * step < least) {
            // At the smallest size, broken words are accepted and surplus lines cut. At 16 points
            // and a height of 50 the room is 54, enough for two lines of 20.
            style.lines = std::max(1, static_cast<int>(room / (lineHeight * style.points)));
            return block.lineCount > style.lines ? TextBlock(text, style) : block;
        }
    }
}

double TextBlock::height() const
{
    return lineCount * lineHeight * form.points;
}

const std::vector<const TextBlock::Drawn*>& TextBlock::drawn(Textures& textures, int pixelSize, int outline) const
{
    // Plain and outlined pictures have a slot each, so drawing both in turn does not throw either
    // away.
    Kept& here = kept[outline > 0 ? 1 : 0];
    if (here.generation == textures.generation() && here.pixelSize == pixelSize && here.outline == outline) {
        return here.glyphs;
    }
    // The generation is noted before the glyphs are fetched; should it change meanwhile, the next
    // call fetches them again.
    here = {textures.generation(), pixelSize, outline, {}};
    here.glyphs.reserve(placed.size());
    for (const Glyph& glyph : placed) {
        here.glyphs.push_back(&drawnGlyph(textures, glyph.character, form.bold, pixelSize, outline));
    }
    return here.glyphs;
}

}  // namespace engine
