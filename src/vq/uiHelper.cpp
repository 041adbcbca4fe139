/*
 * Fits layouts drawn for 640 by 960 to the real screen, and gives widgets behaviour: touch
 * feedback, text input shown by a label, lists that load in portions, rolling texts. init() has to
 * set the scale factors before a tree is adapted; uiAdaption() then walks the page and sends each
 * child on by its type or tag. Adapting multiplies the current positions, sizes and scales, so a
 * tree may pass through it only once. EditboxCtrl and ListViewHelper are kept alive by the
 * handlers they are bound to and point back to their widgets without owning them.
 */
#include "vq/uiHelper.h"

#include "engine/app.h"
#include "engine/pictures.h"
#include "game.h"
#include "vq/common.h"

#include <cmath>

using namespace engine;

namespace vq::uiHelper {

double RA_scaleX = 1;
double RA_scaleY = 1;
double RA_scale = 1;
double RA_scaleMax = 1;

namespace {

constexpr double designWidth = 640;
constexpr double designHeight = 960;
constexpr Color pressedTint{192, 168, 168};
constexpr Color normalTint{255, 255, 255};

enum RootTag { FRAME = -99 };
// ENLARGED shares its value with FRAME. They do not clash because FRAME is looked for among a
// root's children and these tags among the children of a frame.
enum PieceTag { WIDER = -91, TALLER = -92, CORNER = -93, TURNED = -94, ENLARGED = -99, RESIZED = -100 };

void place(Node& node)
{
    node.setPosition(node.position().x * RA_scaleX, node.position().y * RA_scaleY);
}

void resize(Node& node)
{
    node.setSize(node.size().width * RA_scaleX, node.size().height * RA_scaleY);
}

// A text fills the room that the screen's width gives it, without stretching its letters.
void keepProportions(Node& piece)
{
    piece.setScale(piece.scaleX() * RA_scale, piece.scaleY() * RA_scale);
    // The scale grew by RA_scale only, so the area takes the rest: with factors 1.2 for the width
    // and 1 for the height, an area of 100 becomes 120.
    if (auto* label = dynamic_cast<Label*>(&piece); label && label->fixedArea()) label->widenArea(RA_scaleX / RA_scale);
}

// Each item is treated as a root of its own, so its direct children are resized rather than
// scaled.
template <class Items> void adaptEach(const Items& items)
{
    for (const Ref<Node>& item : items) uiAdaption(*item);
}

// A container or a stretched picture of some width.
bool isBroad(const Node& node, double width)
{
    const auto* image = dynamic_cast<const Image*>(&node);
    // A picture without a slice border would be distorted by stretching, and scrolling views are
    // handled elsewhere, so neither counts as broad.
    return node.size().width >= width && (image ? image->border() != Slice{} : !dynamic_cast<const ScrollView*>(&node));
}

// The pages stand side by side at the view's new width already; only their content is left to adapt.
void adaptPages(PageView& view)
{
    adaptEach(view.pages());
    view.setSize(view.size());
}

bool isBackground(const Node& node)
{
    constexpr double large = 480;
    const auto* image = dynamic_cast<const Image*>(&node);
    // A picture with children is not taken for a background, since a new size would not move what
    // lies on it.
    return image && image->border() != Slice{} && image->children().empty() &&
           (image->size().width >= 2 * image->size().height || image->size().width >= large);
}

// On a screen that is wide for its height the lists and backgrounds of a page are wider than what keeps its proportions.
// A piece that spans the page grows along with them: the places in it move apart.
void widen(Node& piece, double factor)
{
    constexpr double column = 200;                  // half a page or a third
    // Only the width grows. With a factor of 1.2 a piece of 600 becomes 720 and a child at 300
    // moves to 360, still in the middle.
    piece.setSize(piece.size().width * factor, piece.size().height);
    for (const Ref<Node>& child : piece.children()) {
        child->setPosition(child->position().x * factor, child->position().y);
        if (auto* label = dynamic_cast<Label*>(child.get())) label->widenArea(factor);
        else if (auto* list = dynamic_cast<ListView*>(child.get())) list->setSize(list->size().width * factor, list->size().height);
        else if (isBackground(*child) || isBroad(*child, column)) widen(*child, factor);
    }
}

void adaptScroll(ScrollView& view, Size inner)
{
    adaptEach(view.inner().children());
    view.setInnerSize({inner.width * RA_scaleX, inner.height * RA_scaleY});
}

}  // namespace

// A screen of 768 by 1024 gives 1.2 for the width and about 1.07 for the height; RA_scale is then
// 1.07, which keeps a piece within both directions, and RA_scaleMax is 1.2.
void init(Size visible)
{
    RA_scaleX = visible.width / designWidth;
    RA_scaleY = visible.height / designHeight;
    RA_scale = std::min(RA_scaleX, RA_scaleY);
    RA_scaleMax = std::max(RA_scaleX, RA_scaleY);
}

// The root and its children get new sizes and no scale, because a scale would pass to everything
// inside them and stretch it. One level deeper uiContentAdaption() scales whole pieces evenly.
void uiAdaption(Node& root)
{
    place(root);
    resize(root);
    for (const Ref<Node>& child : root.children()) {
        auto* scroll = dynamic_cast<ScrollView*>(child.get());
        // Read before resize() changes the view, so that adaptScroll() starts from the inner size
        // as designed.
        const Size inner = scroll ? scroll->inner().size() : Size{};
        place(*child);
        if (dynamic_cast<Label*>(child.get())) {
            keepProportions(*child);
            continue;
        }
        resize(*child);
        // Lists and views go by what they are: a forgotten tag must not scale the container that they scroll.
        if (child->tag() == FRAME) uiFrameAdaption(*child);
        else if (dynamic_cast<ListView*>(child.get())) continue;        // fits its rows itself
        else if (auto* pages = dynamic_cast<PageView*>(child.get())) adaptPages(*pages);
        else if (scroll) adaptScroll(*scroll, inner);
        else if (!dynamic_cast<MapView*>(child.get())) uiContentAdaption(*child);
    }
}

// The tag tells which way a piece may stretch. WIDER takes the width's factor along its length but
// only RA_scale across, so a border keeps its thickness; CORNER grows evenly.
void uiFrameAdaption(Node& frame)
{
    for (const Ref<Node>& piece : frame.children()) {
        place(*piece);
        const double x = piece->scaleX(), y = piece->scaleY();
        switch (piece->tag()) {
        case WIDER: piece->setScale(x * RA_scaleX, y * RA_scale); break;
        case TALLER: piece->setScale(x * RA_scale, y * RA_scaleY); break;
        case CORNER: piece->setScale(x * RA_scale); break;
        // Here the piece's own y axis takes the width's factor, as suits a strip that lies on its
        // side.
        case TURNED: piece->setScale(x * RA_scale, y * RA_scaleX); break;
        case ENLARGED: piece->setScale(y * RA_scaleMax); break;
        case RESIZED: resize(*piece); break;
        default: piece->setScale(x * RA_scaleX, y * RA_scaleY);
        }
    }
}

// There is no descent into ordinary children: the scale set on a child carries its whole subtree
// along.
void uiContentAdaption(Node& content)
{
    constexpr double nearlyAll = 560;               // of the page's width
    for (const Ref<Node>& child : content.children()) {
        place(*child);
        keepProportions(*child);
        // The child already carries RA_scale, so its size takes only the remainder. With 1.2 and
        // 1.0667 a width of 600 becomes 675, which the scale brings to the wanted 720.
        if (isBackground(*child))
            child->setSize(child->size().width * RA_scaleX / RA_scale, child->size().height * RA_scaleY / RA_scale);
        else if (RA_scaleX > RA_scale && !dynamic_cast<Label*>(child.get()) && !dynamic_cast<Image*>(child.get()) && isBroad(*child, nearlyAll))
            widen(*child, RA_scaleX / RA_scale);
    }
}

// Makes the painted part of a picture, without its transparent margin, fill the box. If 100 by 50
// of a 200 by 200 picture is painted and the box is 100 by 100, the share is 1 and the whole
// picture stays at 200 by 200.
void fitImage(Image& image, const std::string& path)
{
    // Taken first, so that the new picture cannot influence the box it must fit.
    const Size box = image.box();
    image.setImage(path);
    const Size whole = image.pictureSize();
    const Rect part = paintedArea(path);
    // With nothing painted, the new picture stays but size and anchor are not recomputed, which
    // would divide by zero.
    if (part.width <= 0 || part.height <= 0) return;
    const double share = std::min(box.width / part.width, box.height / part.height);
    image.fit({whole.width * share, whole.height * share});
    // The anchor is the middle of the painted part, so that part and not the whole picture is
    // centred on the position.
    image.setAnchor((part.x + part.width / 2) / whole.width, (part.y + part.height / 2) / whole.height);
}

void playSound(const std::string& name)
{
    if (game.services.audio) game.services.audio->playEffect("sound/" + name);
}

void btnImgTouched(const Touch& touch, const std::string& sound)
{
    // Any other phase, or a finger that has moved off, restores the normal tint, so a button does
    // not stay dark.
    const bool pressed = touch.phase == TouchPhase::began || (touch.phase == TouchPhase::moved && touch.inside());
    touch.node->setTint(pressed ? pressedTint : normalTint);
    if (touch.ended() && !sound.empty()) playSound(sound);
}

EditboxCtrl::EditboxCtrl(Label& label_, bool password)
    : label(&label_), passwdFlag(password)
{
    auto input = make<TextInput>();
    field = input.get();
    if (password) field->setMode(InputMode::password);
    // labelBind2EditBox() takes the label's last child for this field, so nothing may be added
    // after it here.
    label->addChild(input);
}

// Both the label's and the field's handlers hold the control, while the control has only plain
// pointers to them, so no ring of owners arises.
Ref<EditboxCtrl> labelBind2EditBox(Label& label, bool password)
{
    auto control = make<EditboxCtrl>(label, password);
    // The field's handlers keep the control alive; the field itself belongs to the label.
    auto* field = label.children().back().get();
    auto& input = static_cast<TextInput&>(*field);
    input.onChanged([control](const std::string& text) { control->typed(text); });
    input.onEnded([control](const std::string& text) { control->edited(text); });
    label.onTouch([control](const Touch& touch) {
        if (touch.ended()) control->open();
    });
    return control;
}

void EditboxCtrl::open()
{
    field->open();
    if (field->isOpen() && field->text().empty()) label->setText("");   // the default text makes room for the caret
}

// The cut text is shown and reported but not written back to the field; that waits for edited(),
// which goes through setString().
void EditboxCtrl::typed(const std::string& text)
{
    setLabelString(cut(text));
    if (onTyping) onTyping(cut(text));
}

// onChanged is called inside setString(), so a listener hears it before onEdited.
void EditboxCtrl::edited(const std::string& text)
{
    setString(text);
    if (onEdited) onEdited();
}

// A limit of 0 or less means no limit.
std::string EditboxCtrl::cut(const std::string& text) const
{
    return maxLen > 0 ? common::utf8_strSub(text, maxLen) : text;
}

void EditboxCtrl::setSeveralLines(ListView& view_)
{
    view = &view_;
    field->setMode(InputMode::lines);
    label->setAlign(Align::left, VAlign::top);
    fitView();
}

// The whole view answers to a finger, and a long text shows its end while the player writes.
void EditboxCtrl::fitView()
{
    if (!view) return;
    view->arrange();                                // gives the label its scale
    // The view's height is turned into the label's own units: 200 at a scale of 0.5 is room for
    // 400.
    const double width = label->size().width, room = view->size().height / label->scaleY();
    // A height of 0 lets the label grow to its text, which makes the needed height measurable.
    // Only a text shorter than the view is then raised to fill it, and the second arrange() takes
    // up the new height.
    label->setArea({width, 0});
    if (label->size().height < room) label->setArea({width, room});
    view->arrange();
    if (field->isOpen()) view->setOffset({0, 0});
    else view->scrollToTop();
}

void EditboxCtrl::setLabelString(const std::string& text)
{
    showText(text);
    fitView();
}

void EditboxCtrl::showText(const std::string& text)
{
    if (passwdFlag) return label->setText(std::string(text.size(), '*'));
    const Platform platform = App::instance().platform();
    if (platform != Platform::iPhone && platform != Platform::iPad) return label->setText(text);
    // That keyboard joins unfinished syllables with six-per-em spaces.
    static const std::string thinSpace = "\xE2\x80\x86";
    // Only the label's copy loses these spaces; the field keeps its text as it is.
    std::string shown = text;
    for (std::size_t at; (at = shown.find(thinSpace)) != std::string::npos;) shown.erase(at, thinSpace.size());
    label->setText(shown);
}

// Also runs onChanged when called from code and when the text is the same, so a listener that
// calls setString() without a condition would never end.
void EditboxCtrl::setString(const std::string& text)
{
    const std::string kept = cut(text);
    field->setText(kept);
    if (kept.empty()) showDefault();
    else setLabelString(kept);
    if (onChanged) onChanged(kept);
}

// A text already present is not shortened here, only when it next passes through cut().
void EditboxCtrl::setMaxLength(int displayWidth)
{
    maxLen = displayWidth;
    field->setMaxCharacters(displayWidth);
}

void EditboxCtrl::setDefaultText(std::string text)
{
    defText = std::move(text);
    if (field->text().empty()) showDefault();
}

// Goes past showText(), so the default text stays readable in a password field.
void EditboxCtrl::showDefault()
{
    label->setText(defText);
    fitView();
}

void EditboxCtrl::setNumbersOnly()
{
    field->setMode(InputMode::numbers);
}

ListViewHelper::ListViewHelper(ListView& list, Factory factory, double itemHeight_, int loadNumOnce_)
    : listView(&list), callBack(std::move(factory)), itemHeight(itemHeight_), loadNumOnce(loadNumOnce_)
{
}

// The factory gets an index that starts at 1 and ends the list by returning null. After that
// `finish` blocks further loading until initShow() resets it.
void ListViewHelper::load(int count)
{
    for (int i = 0; i < count && !finish; ++i) {
        if (Ref<Node> row = callBack(curIndex)) {
            listView->append(row);
            ++curIndex;
        } else {
            finish = true;
        }
    }
}

// Starts counting anew but removes no rows, so a list that is filled again must be emptied first.
void ListViewHelper::initShow(int screenful)
{
    const double rowHeight = itemHeight * RA_scaleX + listView->margin();
    // A negative count means work it out: a view 800 high with rows of 100 * 1.2 + 5 = 125 needs
    // 6.4, so 7.
    if (screenful < 0) screenful = rowHeight > 0 ? static_cast<int>(std::ceil(listView->size().height / rowHeight)) : 0;
    stop = finish = false;
    curIndex = 1;
    // The extra portion reaches beyond the view, which leaves something to scroll before the
    // bottom asks for more.
    load(screenful + loadNumOnce);
}

// The list's handler owns the helper. No row is loaded until the caller runs initShow().
Ref<ListViewHelper> listViewLoadHelper(ListView& list, ListViewHelper::Factory factory, double itemHeight, int loadNumOnce)
{
    auto helper = make<ListViewHelper>(list, std::move(factory), itemHeight, loadNumOnce);
    list.onBottomReached([helper] { helper->bottomReached(); });
    return helper;
}

void ListViewHelper::bottomReached()
{
    if (!stop) load(loadNumOnce);
}

Ref<RollLabel> bindRollLabel(Ref<Label> label, Node& parent, Node& mask)
{
    constexpr double inset = 10;
    const double width = mask.size().width * mask.scaleX();
    const double height = mask.size().height * mask.scaleY();
    auto clipper = make<RollLabel>();
    clipper->setClipping(true);
    clipper->setSize(width - 2 * inset, height);
    // This takes the mask's position for the middle of its left edge; a mask with another anchor
    // would be missed.
    clipper->setPosition(mask.position().x + inset, mask.position().y - height / 2);
    label->setAnchor(0, 0.5);
    label->setPosition(0, height / 2);                // readable from the start; later rounds come in from the right
    clipper->addChild(label);
    Label* text = label.get();
    // The callback belongs to the clipper, which owns the label, so plain pointers suffice. The
    // width is a copy and does not follow a later change of the mask.
    clipper->everyFrame([text, width, roll = clipper.get()](double) {
        if (!roll->isRollEnabled) return;
        const double x = text->position().x;
        // The text must have left completely, plus the inset: 200 wide, it is gone at x = -210. In
        // a mask of 300 it then restarts at 290, just outside the clipper's 280.
        const bool gone = x + inset + text->size().width * text->scaleX() <= 0;
        // One step per frame whatever its duration, so the speed depends on the frame rate: at 60
        // frames and a factor of 1.2 it is 72 units per second.
        text->setPosition(gone ? width - inset : x - RA_scaleX, text->position().y);
    });
    parent.addChild(clipper);
    return clipper;
}

}  // namespace vq::uiHelper
