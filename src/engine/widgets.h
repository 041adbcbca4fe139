#pragma once

#include "engine/node.h"

#include <array>
#include <memory>

// The widgets of layouts and screens. Percentages are 0 to 100; setters never call the change handlers.
// Pictures and texts (Image and what derives from it, Label, Slider) are anchored in their middle, containers (Node,
// Panel, lists, views, Stack) at their lower left corner, unless a layout or code says otherwise.
namespace engine {

class Picture;
class TextBlock;

struct Slice {   // how far the unstretched border of a nine-patch reaches in from each side
    double left = 0, top = 0, right = 0, bottom = 0;
    friend bool operator==(Slice, Slice) = default;
};

// A picture: a file or a frame of a sheet, by path. Takes the picture's size unless a size was set or it is stretched.
class Image : public Node
{
public:
    Image();
    explicit Image(std::string path);
    ~Image() override;
    void setImage(std::string path);                    // keeps a size that was set by hand or by the layout
    const std::string& path() const { return imagePath; }
    Size pictureSize() const;
    void setSlice(Slice slice);                         // nine-patch
    void setSize(Size size) override;
    using Node::setSize;
    const Slice& border() const { return slice; }
    Size box() const { return ownSize ? given : size(); }   // the size that it was given, also once a picture is fitted in
    void fit(Size drawn) { Node::setSize(drawn); }      // the present picture's size within the box

protected:
    Ref<Node> emptyCopy() const override { return make<Image>(); }
    void copyTo(Node& copy) const override;
    void draw(Renderer&) override;
    void drawShare(Renderer& renderer, double share) const;   // the left part of it; a nine-patch shrinks instead

private:
    std::string imagePath;
    std::shared_ptr<const Picture> picture;
    Slice slice;
    bool ownSize = false;
    Size given;
};

// A container with an optional colour or picture below its children. With touch switched on and sized to the screen it
// takes every touch that its children leave, also when it is clear; at 0 x 0 it takes none.
class Panel : public Image
{
public:
    Panel();
    void setBackground(Color color) { background = color; }
    Color backgroundColor() const { return background; }

protected:
    Ref<Node> emptyCopy() const override { return make<Panel>(); }
    void copyTo(Node& copy) const override;
    void draw(Renderer&) override;

private:
    Color background{0, 0, 0, 0};
};

enum class Align { left, centre, right };
enum class VAlign { top, middle, bottom };

// Text. Without an area it is as large as its text; with one it wraps inside it, and what is too long for it gets
// smaller letters and at last an ellipsis.
class Label : public Node
{
public:
    Label();
    ~Label() override;
    Label(std::string text, double fontSize);
    void setText(std::string text);
    void setText(std::int64_t number) { setText(std::to_string(number)); }
    const std::string& text() const { return content; }
    void setFontSize(double points);
    double fontSize() const { return points; }
    double fittedSize() const;                          // of the letters in their area
    void setBold(bool bold);
    void setTextColor(Color color) { colour = color; }
    Color textColor() const { return colour; }
    void setOutline(Color color, double width);         // a dark rim that keeps text readable on pictures
    void setArea(Size area);                            // width 0: as long as the text; height 0: as high as the lines
    bool fixedArea() const { return area.width > 0; }
    void widenArea(double factor) { setArea({area.width * factor, area.height}); }
    void setMostLines(int count);                       // cut at once, in letters of full size; 0: no limit
    void setAlign(Align horizontal, VAlign vertical = VAlign::middle);
    Size textSize() const;
    int lineCount() const;
    Rect caret() const;                                 // behind the last character, in this label's points

protected:
    Ref<Node> emptyCopy() const override { return make<Label>(); }
    void copyTo(Node& copy) const override;
    void draw(Renderer&) override;

private:
    void layOut();
    double lowestLine() const;
    std::unique_ptr<TextBlock> block;
    std::string content;
    double points = 22;
    bool bold = false;
    Color colour;
    Color outlineColour{0, 0, 0, 0};
    double outlineWidth = 0;
    Size area;
    int mostLines = 0;
    Align align = Align::left;
    VAlign valign = VAlign::middle;
};

// An image with a caption that answers to a finger: tint while pressed, click on release inside.
class Button : public Image
{
public:
    Button();
    void setCaption(std::string text);
    Label& caption();
    double fitCaption();                                // into the button as it is; tells the size of the letters
    void setEnabled(bool enabled);                      // off: greyed, and takes its touches without acting
    void setOffLook(std::string image, Color text);     // while off; without it the button darkens
    bool enabled() const { return isEnabled; }

protected:
    Ref<Node> emptyCopy() const override { return make<Button>(); }
    void copyTo(Node& copy) const override;
    void draw(Renderer&) override;
    void touched(const Touch&) override;

private:
    Ref<Label> label;                                   // child "caption"
    bool isEnabled = true;
    bool pressed = false;
    Color normal;                                       // the tint while not pressed
    std::string offImage, onImage;
    Color offText, onText;
};

class ProgressBar : public Image
{
public:
    void setPercent(double percent);                    // clamped; not a number counts as 0
    template <class Part, class Whole> void setShare(Part part, Whole whole)    // no whole counts as 0
    {
        setPercent(whole > 0 ? 100.0 * static_cast<double>(part) / static_cast<double>(whole) : 0);
    }
    double percent() const { return share; }

protected:
    Ref<Node> emptyCopy() const override { return make<ProgressBar>(); }
    void copyTo(Node& copy) const override;
    void draw(Renderer&) override;

private:
    double share = 100;
};

// Whole percents. The handler runs when a finger changes the value, and may set the value itself.
class Slider : public Node
{
public:
    Slider();
    void setImages(std::string bar, std::string fill, std::string knob);
    void setSlices(Slice bar, Slice fill);
    void setPercent(int percent);
    int percent() const { return value; }
    void onChanged(std::function<void(int)> function) { changed = std::move(function); }
    bool covers(Vec world) const override;              // the whole knob, also at either end

protected:
    Ref<Node> emptyCopy() const override { return make<Slider>(); }
    void copyTo(Node& copy) const override;
    void draw(Renderer&) override;
    void touched(const Touch&) override;
    bool followFinger(const Touch&) override;

private:
    void follow(const Touch& touch);
    void change(int percent);
    void arrange();
    Ref<Image> bar, knob;
    Ref<ProgressBar> fill;
    int value = 0;
    int before = 0;                                     // the value when the finger came down
    bool dragging = false;
    std::function<void(int)> changed;
};

class CheckMark : public Image
{
public:
    CheckMark();
    void setImages(std::string off, std::string on);
    void setChecked(bool checked);
    bool checked() const { return isChecked; }
    void onChanged(std::function<void(bool)> function) { changed = std::move(function); }

protected:
    Ref<Node> emptyCopy() const override { return make<CheckMark>(); }
    void copyTo(Node& copy) const override;
    void touched(const Touch&) override;

private:
    std::array<std::string, 2> images;
    bool isChecked = false;
    std::function<void(bool)> changed;
};

// Places its children below each other (the first on top) and is as high as they are, also when one changes. Its top
// edge stays where it is; hidden children take no room.
class Stack : public Node
{
public:
    void setMargin(double points) { margin = points; }
    void arrange();                                     // at once; otherwise before the next frame is drawn

protected:
    Ref<Node> emptyCopy() const override { return make<Stack>(); }
    void copyTo(Node& copy) const override;
    void draw(Renderer&) override;

private:
    double margin = 0;
};

// Text from the keyboard. The label that holds the field shows the text; the field adds a caret while it is open.
enum class InputMode { any, numbers, password, lines };

class TextInput : public Node
{
public:
    ~TextInput() override;
    void setText(std::string text);                     // silent
    const std::string& text() const { return content; }
    void setMode(InputMode mode) { inputMode = mode; }
    InputMode mode() const { return inputMode; }
    void setMaxCharacters(int count) { limit = count; } // 0: no limit
    void onChanged(std::function<void(const std::string&)> function) { changed = std::move(function); }
    void onEnded(std::function<void(const std::string&)> function) { finished = std::move(function); }
    void open();                                        // takes the keyboard, closing the field that held it
    void close();                                       // ended
    bool isOpen() const { return current() == this; }
    static TextInput* current();                        // the field that holds the keyboard; none: nullptr
    static void leave(Vec world);                       // a finger came down: outside of the field's label it closes it
    void typed(std::string_view text);                  // what the keyboard (or a test) enters
    void erase();                                       // the backspace key
    void enter();                                       // the return key: a new line, or the end

    void exited() override;

protected:
    Ref<Node> emptyCopy() const override { return make<TextInput>(); }
    void copyTo(Node& copy) const override;
    void draw(Renderer&) override;

private:
    std::string content;
    InputMode inputMode = InputMode::any;
    int limit = 0;
    int blinking = 0;                                   // the timer of the caret
    bool caretShows = false;
    std::function<void(const std::string&)> changed, finished;
};

}  // namespace engine
