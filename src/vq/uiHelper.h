#pragma once

#include "engine/scrolling.h"
#include "engine/widgets.h"

#include <functional>
#include <string>

// Fits layouts, drawn for 640 x 960 points, to the screen, and small helpers that every screen uses.
namespace vq::uiHelper {

extern double RA_scaleX;    // visible width / 640
extern double RA_scaleY;    // visible height / 960
extern double RA_scale;     // the smaller of the two
extern double RA_scaleMax;  // the larger

void init(engine::Size visible);

// Adapts a layout tree by the tags of its parts. Runs exactly once a node: UI::addCCNode does it for what it adds.
//   child of the root   -99 frame    -999 list or page view    -998 scroll view    any other: content
//   piece of a frame    -91 wider    -92 taller    -93 corner    -94 turned a quarter    -99 enlarged by the larger factor
//                       -100 resized instead of scaled    any other: stretched both ways
// Pieces of content keep their proportions, save the backgrounds (stretched pictures that are wide or large, without
// children), which grow with the places of what lies on them. What must hold together goes into one node.
void uiAdaption(engine::Node& root);
void uiFrameAdaption(engine::Node& frame);
void uiContentAdaption(engine::Node& content);

// Press feedback of an image that serves as a button: tint while pressed, the click on release (no name: silent).
void btnImgTouched(const engine::Touch& touch, const std::string& sound = "button.wav");

// What is painted of a picture fills the image's box in its own proportions; a clear border may reach over it.
void fitImage(engine::Image& image, const std::string& path);
void playSound(const std::string& name);   // "button.wav": a file of the sound folder

// Text input over a label: the label shows the text, stars, or the default text.
class EditboxCtrl : public engine::Object
{
public:
    EditboxCtrl(engine::Label& label, bool password);

    void setLabelString(const std::string& text);
    void setString(const std::string& text);           // cut to the length; tells onChanged
    const std::string& getString() const { return field->text(); }
    void setMaxLength(int displayWidth);
    void setDefaultText(std::string text);
    void setNumbersOnly();
    void setSeveralLines(engine::ListView& view);      // the label is the view's only row: it grows, and scrolls while typing
    void setOnChangedHandle(std::function<void(const std::string&)> function) { onChanged = std::move(function); }
    void addEditCallBack(std::function<void()> function) { onEdited = std::move(function); }
    void addTypingCallBack(std::function<void(const std::string&)> function) { onTyping = std::move(function); }
    void open();

private:
    friend engine::Ref<EditboxCtrl> labelBind2EditBox(engine::Label& label, bool password);
    void typed(const std::string& text);
    void edited(const std::string& text);
    void showText(const std::string& text);
    void showDefault();
    void fitView();
    std::string cut(const std::string& text) const;
    engine::Label* label;                              // owns the field, which owns the handlers that hold this control
    engine::TextInput* field;
    bool passwdFlag;
    engine::ListView* view = nullptr;                  // holds the label of several lines
    int maxLen = 0;
    std::string defText;
    std::function<void(const std::string&)> onChanged, onTyping;
    std::function<void()> onEdited;
};
engine::Ref<EditboxCtrl> labelBind2EditBox(engine::Label& label, bool password = false);

// Fills a long list a screenful at a time, and on as the player reaches its end.
class ListViewHelper : public engine::Object
{
public:
    using Factory = std::function<engine::Ref<engine::Node>(int index)>;   // from 1; none: no more rows
    ListViewHelper(engine::ListView& list, Factory factory, double itemHeight, int loadNumOnce);
    void initShow(int screenful = -1);                 // from the first row on; the caller has emptied the list
    void stopHelper() { stop = true; }
    void bottomReached();

private:
    void load(int count);
    engine::ListView* listView;
    Factory callBack;
    double itemHeight;
    int loadNumOnce;
    int curIndex = 1;
    bool finish = false, stop = false;
};
engine::Ref<ListViewHelper> listViewLoadHelper(engine::ListView& list, ListViewHelper::Factory factory,
                                               double itemHeight, int loadNumOnce);

// A text too long for its field scrolls sideways through the mask's rectangle. Returns the node that clips it.
class RollLabel : public engine::Node
{
public:
    bool isRollEnabled = true;                         // false: the text rests
};
engine::Ref<RollLabel> bindRollLabel(engine::Ref<engine::Label> label, engine::Node& parent, engine::Node& mask);

}  // namespace vq::uiHelper
