/*
 * Shows text as a node. The label keeps the text and its settings, and layOut turns them into a
 * TextBlock, from which size, caret and drawing are taken. Setters that change the shape of the
 * text must therefore end in layOut, while colours and outline only matter to draw.
 */
#include "engine/renderer.h"
#include "engine/text.h"
#include "engine/widgets.h"

namespace engine {

Label::Label() : block(std::make_unique<TextBlock>())
{
    setAnchor(0.5, 0.5);
}

Label::Label(std::string text, double fontSize) : Label()
{
    points = fontSize;
    setText(std::move(text));
}

Label::~Label() = default;

void Label::setText(std::string text)
{
    if (text == content) return;
    content = std::move(text);
    layOut();
}

void Label::setFontSize(double points_)
{
    if (points == points_) return;
    // Zero, negative and NaN sizes become 1.
    points = points_ > 0 ? points_ : 1;
    layOut();
}

void Label::setBold(bool bold_)
{
    if (bold == bold_) return;
    bold = bold_;
    layOut();
}

// The outline isn't part of the block's style, so nothing is laid out again.
void Label::setOutline(Color color, double width)
{
    outlineColour = color;
    outlineWidth = width;
}

void Label::setArea(Size area_)
{
    if (area == area_) return;
    area = area_;
    layOut();
}

void Label::setMostLines(int count)
{
    mostLines = count;
    layOut();
}

void Label::setAlign(Align horizontal, VAlign vertical)
{
    align = horizontal;
    valign = vertical;
    layOut();
}

Size Label::textSize() const
{
    return {block->width(), block->height()};
}

double Label::fittedSize() const
{
    return block->style().points;
}

int Label::lineCount() const
{
    return block->lines();
}

// Text is fitted to the height only when the area is fixed, has a height and no limit of lines is
// set. In a direction where the area is 0, the node takes the size of the text.
void Label::layOut()
{
    const double alignment = align == Align::left ? 0 : align == Align::centre ? 0.5 : 1;
    const TextBlock::Style style{points, bold, area.width, alignment, mostLines};
    *block = fixedArea() && area.height > 0 && mostLines == 0 ? TextBlock::fitted(content, style, area.height) : TextBlock(content, style);
    setSize({area.width > 0 ? area.width : block->width(), area.height > 0 ? area.height : block->height()});
}

// Takes over the finished block instead of laying out again. The copy must be a Label.
void Label::copyTo(Node& copy) const
{
    Node::copyTo(copy);
    auto& other = static_cast<Label&>(copy);
    *other.block = *block;
    other.content = content;
    other.points = points;
    other.bold = bold;
    other.colour = colour;
    other.outlineColour = outlineColour;
    other.outlineWidth = outlineWidth;
    other.area = area;
    other.mostLines = mostLines;
    other.align = align;
    other.valign = valign;
}

// Counted from the bottom edge, as y grows upward. A block 40 high in a label of 100 leaves room
// 60: top gives 60, middle 30, bottom 0. Text higher than the label gives a negative value for top
// and middle.
double Label::lowestLine() const
{
    const double room = size().height - block->height();
    return valign == VAlign::top ? room : valign == VAlign::middle ? room / 2 : 0;
}

Rect Label::caret() const
{
    constexpr double width = 2;
    return {block->end().x + 1, block->end().y + lowestLine(), width, points * 1.2};
}

void Label::draw(Renderer& renderer)
{
    if (!content.empty()) renderer.text(*block, {0, lowestLine()}, colour, outlineColour, outlineWidth);
}

}  // namespace engine
