/*
 * Guides the player to a control: an arrow points at it, four dark panels leave a hole around it,
 * and a transparent target on top catches the tap and passes it on. Other screens supply the
 * control through onBind2Node, and plots are bound here. Every frame follow checks whether the
 * control can be reached and moves the pointer along with it. A tap starts a pause in rests,
 * during which the arrow and the shades are hidden and further taps are swallowed. stepNext then
 * goes to the next row in place or reports the step.
 */
#include "ui/guide/guideOper.h"

#include "game.h"
#include "obj/buildingKind.h"
#include "player.h"
#include "scene/cityMap.h"
#include "vq/lang.h"
#include "vq/sequenceAniHelper.h"
#include "vq/tables/systemRows.h"
#include "vq/uiHelper.h"

#include <algorithm>

using namespace engine;
using namespace vq::uiHelper;

namespace {

constexpr int signalStep = 2002, signalledBy = 2001;        // the bars slide in
constexpr int inPlace = -1, endedByScreen = 1;
constexpr double tapPause = 2;                              // what a tap started may take that long to show

Rect worldBox(const Node& node)
{
    // Two opposite corners are converted and sorted, so the box keeps a positive size even if a
    // parent mirrors the node.
    const auto [width, height] = node.size();
    const Vec a = node.toWorld({0, 0}), b = node.toWorld({width, height});
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(a.x - b.x), std::abs(a.y - b.y)};
}

bool takesTaps(const Node& node)
{
    const auto* button = dynamic_cast<const Button*>(&node);
    // Only buttons have an enabled state to respect; other nodes need just to be running and
    // visible, along with all their ancestors.
    if (!node.running() || (button && !button->enabled())) return false;
    for (const Node* each = &node; each; each = each->parent())
        if (!each->visible()) return false;
    return true;
}

// Another page or dialog lies over it, or its own waits for the server.
bool covered(const Node& node)
{
    const auto& screens = game.curScene->screens();
    // Goes from the last screen back to the first. The first one that holds the node decides by
    // its loading state; a screen met earlier that is not a bar covers the node. Screens at lockZ
    // or above, such as the guide's, are passed over.
    for (auto screen = screens.rbegin(); screen != screens.rend(); ++screen) {
        if ((*screen)->layer->zOrder() >= GuideScreen::lockZ) continue;
        for (const Node* each = &node; each; each = each->parent())
            if (each == (*screen)->layer.get()) return (*screen)->loading();
        if ((*screen)->type() != UI::Type::bar) return true;
    }
    return false;
}

// Lists scroll the row of the control into view.
void bringIntoView(const Node& node)
{
    // Climbs all the way up, so a list inside another list is handled too.
    for (Node* each = node.parent(); each; each = each->parent()) {
        auto* list = dynamic_cast<ListView*>(each->parent());
        if (!list) continue;
        const auto found = std::ranges::find_if(list->items(), [&](const Ref<Node>& item) { return item.get() == each; });
        if (found == list->items().end()) continue;
        const Rect box = worldBox(*each), view = worldBox(*list);
        // Scrolls only if the row sticks out above or below. With a view from 100 to 500, a row at
        // 480 of height 60 ends at 540 and is brought in.
        if (box.y < view.y || box.y + box.height > view.y + view.height)
            list->showItem(static_cast<std::size_t>(found - list->items().begin()));
    }
}

}  // namespace

UI_guideOper::UI_guideOper(const GuideRow& row_) : GuideScreen("guideOper.json", row_)
{
    constexpr Color dark{0, 0, 0, 120};
    for (int i = 0; i < 4; ++i) {
        shades.push_back(make<Panel>());
        shades.back()->setBackground(dark);
        uiLayer->addChild(shades.back(), -1);
    }
    widget("Panel_tap").onTouch([this](const Touch& touch) {
        if (!touch.ended()) return;
        playSound("button.wav");
        screenTapped();
    });
    widget("Panel_target").onTouch([this](const Touch& touch) { targetTouched(touch); });
    Node& arrow = widget("Image_arrow");
    arrow.run(action::forever(action::sequence({action::scaleTo(0.8, 1.2), action::scaleTo(0.4, 1)})));
    const Ref<Image> wave = vq::sequenceAniHelper::createAnimSprite("common", "touchWave", 22, 1.0 / 9);
    wave->setAdditive(true);
    wave->setName("wave");
    widget("Panel_wave").addChild(wave);
    startRow();
    layer->everyFrame([this](double seconds) {
        // The pause is counted down before follow, so that the pointer returns in the very frame
        // in which it ends.
        rests = std::max(rests - seconds, 0.0);
        follow();
    });
}

void UI_guideOper::startRow()
{
    widget("Panel_tap").setVisible(row->type == ANYWHERE);
    showPointer(row->type != ANYWHERE);
    widget("Panel_wave").setVisible(false);
    for (const Ref<Panel>& shade : shades) shade->setVisible(false);
    // The description only tells whether there is a caption; the text itself is looked up by the
    // row's id.
    if (row->desc != "-1") setTxt(vq::lang::getStrByID(row->id), label("Label_caption").textColor());
    else widget("Panel_caption").setVisible(false);
    if (row->type == PLOT) pointAtPlot();
    showDialogue();
}

// The barracks stand where the tutorial has built them, unless the player has chosen another plot for them.
void UI_guideOper::pointAtPlot()
{
    auto* city = dynamic_cast<cityMap*>(game.curScene.get());
    if (!city) return;
    plot = city->getPlot(row->bType, row->bSid);
    // The row's plot counts only if barracks stand on it; otherwise any plot with barracks is
    // taken.
    if (!plot || plot->build.sid != buildingKind::barracks) plot = city->getPlotOf(buildingKind::barracks);
    if (!plot) return;
    plot->Scroll2Here(0.1);
    // A plot without children blinks as a whole, otherwise only its first child does.
    const Ref<Node> picture = plot->node().children().empty() ? Ref<Node>(&plot->node()) : plot->node().children().front();
    picture->run(action::forever(action::sequence({action::tintTo(0.8, {192, 192, 192}), action::tintTo(0.4, {255, 255, 0})})));
    // The functions hold the picture themselves, so it outlives changes to the plot. The blinking
    // must stop before the tint is reset, or it would colour the picture again.
    onBind2Node({.control = [picture] { return picture.get(); }, .act = [plot = plot, picture] {
        picture->stopAllActions();
        picture->setTint({});
        plot->onClicked();
    }});
}

void UI_guideOper::onBind2Node(GuideTarget aim)
{
    target = std::move(aim);
    bound = true;
    // Forgetting the former control makes follow scroll to the new one even if it is the same
    // node.
    pointedAt = nullptr;
    follow();
}

void UI_guideOper::setTxt(const std::string& text, Color color)
{
    Label& caption = label("Label_caption");
    caption.setText(text);
    caption.setTextColor(color);
    widget("Panel_caption").setVisible(!text.empty());
}

// During the pause this stays true, as the tapped control may vanish before its successor appears.
// After that a bound control must be reachable; an unbound row leads on unless a screen is to end
// it.
bool UI_guideOper::leadsOn() const
{
    if (row->type == ANYWHERE || rests > 0) return true;
    return bound ? reachable : row->setpFinish != endedByScreen;
}

// --- the arrow

void UI_guideOper::showPointer(bool shown)
{
    for (const char* part : {"Panel_target", "Panel_pointer"}) widget(part).setVisible(shown);
}

void UI_guideOper::follow()
{
    if (!bound || row->type == ANYWHERE) return;
    Node* control = target.control();
    reachable = control && takesTaps(*control) && !covered(*control);
    // Scrolls once for each new control, so the player can still move the list afterwards.
    if (reachable && pointedAt.get() != control) {
        pointedAt = control;
        bringIntoView(*control);
    }
    const bool shown = reachable && rests <= 0;
    showPointer(shown);
    // Undoes part of showPointer: during the pause the arrow is hidden, but the target stays in
    // place to swallow taps meant for the control below.
    widget("Panel_target").setVisible(reachable);           // a second tap meets nothing
    widget("Panel_wave").setVisible(shown);
    for (const Ref<Panel>& shade : shades) shade->setVisible(shown);
    if (!reachable) return;
    Node* lit = target.lit ? target.lit() : nullptr;
    place(worldBox(*control), worldBox(lit ? *lit : *control));
}

void UI_guideOper::place(const Rect& box, const Rect& lit)
{
    const Vec middle{box.x + box.width / 2, box.y + box.height / 2};
    Node& area = widget("Panel_target");
    // Scale and anchor are reset so that position and size describe the box from its lower left
    // corner.
    area.setScale(1);
    area.setAnchor(0, 0);
    area.setPosition(area.parent()->toLocal({box.x, box.y}));
    area.setSize(box.width, box.height);
    widget("Panel_wave").setPosition(widget("Panel_wave").parent()->toLocal(middle));

    // The arrow stands beside the middle and points at it; near the lower edge it comes from above.
    constexpr double length = 90;
    struct Side { double rotation; Vec shift, from; };
    const Side sides[] = {{0, {20, 0}, {0, -1}}, {180, {-20, 0}, {0, 1}}, {90, {}, {-1, 0}}, {270, {}, {1, 0}}};
    int side = std::clamp(row->pointDir, 1, 4) - 1;
    // The arrow from below needs room for itself and the caption. At RA_scale 1 the limit is 180,
    // so a control at height 150 gets the arrow from above.
    if (side == 0 && middle.y < 2 * length * RA_scale) side = 1;
    Node& pointer = widget("Panel_pointer");
    pointer.setPosition(pointer.parent()->toLocal(middle + sides[side].shift * RA_scale));
    widget("Image_arrow").setRotation(sides[side].rotation);
    Node& caption = widget("Panel_caption");
    const double half = caption.size().width / 2 * RA_scale;
    // The caption lies at the arrow's far end; a sideways arrow adds half its width so that it
    // does not cover the arrow.
    Vec at = middle + sides[side].from * ((length + caption.size().height) * RA_scale);
    if (sides[side].from.x != 0) at.x += sides[side].from.x * half;
    // Keeps the caption on the screen: 400 wide on 1000, its middle stays between 200 and 800. The
    // caption must not be wider than the screen, as clamp needs its bounds in order.
    at.x = std::clamp(at.x, half, game.visibleSize.width - half);
    caption.setPosition(pointer.toLocal(at));

    constexpr double room = 6;
    const auto [width, height] = game.visibleSize;
    const double left = std::clamp(lit.x - room, 0.0, width), right = std::clamp(lit.x + lit.width + room, 0.0, width);
    const double low = std::clamp(lit.y - room, 0.0, height), high = std::clamp(lit.y + lit.height + room, 0.0, height);
    // Left, right, below and above, without overlap, which would look darker. On a screen of 1000
    // by 600, a lit box at 100, 50 of 200 by 80 gives edges 94, 306, 44 and 136, so the strip
    // above is 212 by 464.
    const Rect dark[] = {{0, 0, left, height}, {right, 0, width - right, height}, {left, 0, right - left, low}, {left, high, right - left, height - high}};
    for (std::size_t i = 0; i < shades.size(); ++i) {
        shades[i]->setPosition(dark[i].x, dark[i].y);
        shades[i]->setSize(dark[i].width, dark[i].height);
    }
}

// --- taps

void UI_guideOper::targetTouched(const Touch& touch)
{
    if (rests > 0) return;
    if (row->type == PLOT && plot) {                        // it darkens under the finger
        if (touch.inside() && touch.phase != TouchPhase::cancelled) plot->onFocus();
        else plot->onLostFocus();
    }
    if (!touch.ended()) return;
    const Ref<UI> alive(this);
    // Target and control are copied, because the step or the tap below may bind another control
    // before these are used.
    const GuideTarget aim = target;
    const Ref<Node> control = bound ? aim.control() : nullptr;
    // Set before the step and the tap, so that leadsOn holds while screens change.
    rests = tapPause;
    completeText();
    const auto tapControl = [&] {
        if (!control) return;
        // An own action takes precedence; otherwise the control's handler is given a release, as
        // if the finger had lifted on it.
        if (aim.act) aim.act();
        else if (control->touchHandler()) control->touchHandler()(engine::released(control));
    };
    playSound("button.wav");
    if (row->type == PLOT) tapControl();                    // its menu hears of the next step
    // If the control's screen ends the row, the step is left to it and only the tap is passed on.
    if (!aim.screenEnds) stepNext(true);
    if (row->type != PLOT) tapControl();
}

void UI_guideOper::textRead()
{
    constexpr double barsSlide = 0.5;
    // For this one row the bars are told to slide in first, and the speakers leave half a second
    // later.
    if (row->step != signalledBy) return speakersLeave([this] { stepNext(false); });
    vq::sendMsg<MSG::GUIDE_STEP>(signalStep);
    layer->after(barsSlide, [this] { speakersLeave([this] { stepNext(false); }); });
}

void UI_guideOper::stepNext(bool byTouch)
{
    const Ref<UI> alive(this);
    if (row->setpFinish == endedByScreen) return;           // the control's screen goes on
    if (row->setpFinish != inPlace) {
        player.guide->step(row->step);
        return;
    }
    const GuideRow* next = player.guide->getNextStep();
    if (!next) return;
    row = next;
    tapsAccepted = true;
    // After a tap the old binding stays, and follow goes on watching that control until another is
    // bound. After text that was merely read, the row starts unbound.
    if (!byTouch) bound = false;
    startRow();
    // Sent after startRow, so a listener that answers by binding its control finds the new row
    // already set up.
    vq::sendMsg<MSG::GUIDE_STEP>(row->step);
}
