/*
 * Edits the text of an input field as UTF-8 and lets one field at a time hold the keyboard. A
 * single pointer, shared by the fields, names the open one: open() closes the former field before
 * it takes the place, close() gives the place up and then reports the text as finished. Typed text
 * is filtered character by character and reported as changed.
 */
#include "engine/app.h"
#include "engine/notify.h"
#include "engine/renderer.h"
#include "engine/widgets.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

TextInput* opened = nullptr;

// The following bytes of a UTF-8 character have the form 10xxxxxx. Of é, C3 A9, the first byte
// gives C0 and starts the character, the second gives 80.
bool continues(char byte)
{
    return (static_cast<unsigned char>(byte) & 0xC0) == 0x80;
}

// The length in bytes of the whole character that the text starts with; 0: it starts with none.
std::size_t firstCharacter(std::string_view text)
{
    if (text.empty()) return 0;
    const auto lead = static_cast<unsigned char>(text[0]);
    const std::size_t length = lead < 0x80 ? 1 : lead >= 0xC2 && lead < 0xE0 ? 2 : lead >= 0xE0 && lead < 0xF0 ? 3
                               : lead >= 0xF0 && lead < 0xF5 ? 4 : 0;
    // The size is compared first, so that the range stays within the text; with a length of 0 the
    // 1 keeps it empty instead of reversed.
    if (length > text.size() || !std::all_of(text.begin() + 1, text.begin() + std::max<std::size_t>(length, 1), continues)) {
        return 0;
    }
    return length;
}

bool hasKeyboard()
{
    return SDL_WasInit(SDL_INIT_VIDEO) != 0;
}

// Tells the input method where the text stands, so that its list of words opens beside it.
void showKeyboardAt(const Node& field)
{
    const App& app = App::instance();
    const double scale = app.options().pixelsPerPoint;
    const Vec low = field.toWorld({0, 0}), high = field.toWorld({field.size().width, field.size().height});
    // World points count upward, window pixels downward. With a scale of 2, a height of 600 and
    // the field's upper edge at 140, the top is (600 - 140) * 2 = 920.
    const SDL_Rect area{static_cast<int>(low.x * scale), static_cast<int>((app.visibleSize().height - high.y) * scale),
                        static_cast<int>(std::ceil((high.x - low.x) * scale)),
                        static_cast<int>(std::ceil((high.y - low.y) * scale))};
    SDL_StartTextInput();
    SDL_SetTextInputRect(&area);
}

}  // namespace

TextInput::~TextInput()
{
    if (opened == this) opened = nullptr;
}

TextInput* TextInput::current()
{
    return opened;
}

void TextInput::leave(Vec world)
{
    if (!opened) return;
    // The parent counts as part of the field: a tap on it leaves the field open.
    const Node* field = opened->parent() ? opened->parent() : opened;
    if (!field->covers(world)) opened->close();
}

void TextInput::copyTo(Node& copy) const
{
    Node::copyTo(copy);
    auto& other = static_cast<TextInput&>(copy);
    other.content = content;
    other.inputMode = inputMode;
    other.limit = limit;
}

void TextInput::setText(std::string text)
{
    content = std::move(text);
}

void TextInput::open()
{
    if (isOpen()) return;
    const Ref<Node> self = this;
    if (opened) opened->close();
    if (!running() || opened) return;                   // the other field's handler may have changed everything
    opened = this;
    constexpr double blink = 0.5;
    caretShows = true;
    // A timer left from an earlier opening would flip the caret as well and disturb its rhythm.
    cancelTimer(blinking);
    blinking = every(blink, [this] { caretShows = !caretShows; });
    if (hasKeyboard()) showKeyboardAt(parent() ? *parent() : *this);
}

void TextInput::close()
{
    if (!isOpen()) return;
    const Ref<Node> self = this;
    // Cleared before the handler runs, so that it may open a field itself and a nested close()
    // returns at once.
    opened = nullptr;
    cancelTimer(blinking);
    if (hasKeyboard()) SDL_StopTextInput();
    notify(finished, content);
}

// A field that leaves the screen gives the keyboard back; its screen is closing and asks for nothing any more.
void TextInput::exited()
{
    if (!isOpen()) return;
    opened = nullptr;
    if (hasKeyboard()) SDL_StopTextInput();
}

void TextInput::draw(Renderer& renderer)
{
    constexpr Color lit{230, 160, 40};
    const auto* label = dynamic_cast<Label*>(parent());
    if (!isOpen() || !label) return;
    const Vec corner = position();
    renderer.fill({-corner.x, -corner.y, label->size().width, 3}, lit);
    const Rect caret = label->caret();
    if (caretShows) renderer.fill({caret.x - corner.x, caret.y - corner.y, caret.width, caret.height}, label->textColor());
}

void TextInput::typed(std::string_view text)
{
    const Ref<Node> self = this;
    auto count = std::count_if(content.begin(), content.end(), [](char byte) { return !continues(byte); });
    const std::size_t before = content.size();
    while (!text.empty() && (limit <= 0 || count < limit)) {
        const std::size_t length = firstCharacter(text);
        // A broken byte is stepped over alone: the loop gets on, and the sound characters behind
        // it are still taken.
        const std::string_view character = text.substr(0, std::max<std::size_t>(length, 1));
        text.remove_prefix(character.size());
        const bool lineEnd = inputMode == InputMode::lines && character[0] == '\n';
        const bool control = !lineEnd && (static_cast<unsigned char>(character[0]) < 0x20 || character[0] == 0x7F);
        const bool digit = character[0] >= '0' && character[0] <= '9';
        if (length == 0 || control || (inputMode == InputMode::numbers && !digit)) continue;
        content += character;
        ++count;
    }
    if (content.size() != before) notify(changed, content);
}

void TextInput::enter()
{
    // Through typed(), so that a line break counts toward the limit.
    if (inputMode == InputMode::lines) typed("\n");
    else close();
}

void TextInput::erase()
{
    if (content.empty()) return;
    const Ref<Node> self = this;
    // Takes bytes from the end up to and including the one that starts the character, so é goes as
    // a whole.
    while (!content.empty()) {
        const bool rest = continues(content.back());
        content.pop_back();
        if (!rest) break;
    }
    notify(changed, content);
}

}  // namespace engine
