/*
 * Carries a screen through its life: built while it is outside the tree, added to a scene or to
 * another screen, shown, and finally removed. What a constructor asks for too early, such as a
 * spinner or closing, is remembered and made good in shown(). Removal goes through leaveTree,
 * which takes the children along, ends messages and parts and marks the screen invalid, though
 * pending replies may keep the object alive longer. Requests share one spinner count that locks
 * the screen and the main menu, and slides lock touches with a layer of their own.
 */
#include "ui/ui.h"

#include "engine/action.h"
#include "game.h"
#include "scene/scene.h"
#include "ui/frame/fullScreenFrame.h"
#include "ui/frame/popFrame.h"
#include "vq/uiEffect.h"
#include "vq/uiHelper.h"

using namespace engine;

UI::UI()
    : layer(make<Node>()), loadingLayer(make<Panel>()), uiLayer(make<Node>()), aniLockLayer(make<Panel>()),
      frameNode(uiLayer.get())
{
    // The content goes in first, so that the two touch catchers lie above it.
    layer->addChild(uiLayer);
    layer->addChild(loadingLayer);
    layer->addChild(aniLockLayer);
    loadingLayer->setTouchEnabled(true);   // 0 x 0 until a spinner turns: then it takes every touch
    aniLockLayer->setTouchEnabled(true);
}

UI::~UI()
{
    // A child may outlive its holder through a Ref held elsewhere; its plain pointer must not be
    // left dangling.
    for (const Ref<UI>& child : children) child->parentUI = nullptr;
}

Scene* UI::scene() const
{
    if (parentUI) return parentUI->scene();
    return parentScene ? parentScene : lastScene.get();
}

void UI::added(Type type, Scene* scene, UI* holder)
{
    uiType = type;
    parentScene = scene;
    parentUI = holder;
}

// What the constructor asked for and could only happen on the screen.
void UI::shown()
{
    isShown = true;
    const Ref<UI> alive(this);
    // The list is emptied before it is worked through, so a spinner is placed once. showLoading
    // left the lock to this point as well, hence the check of the count below.
    for (const auto& [spinner, anchor] : std::exchange(waitingSpinners, {})) placeSpinner(*spinner, anchor);
    if (loadingNum > 0) setLocked(true);
    // Goes through a copy, because a child that wanted to close in its constructor now closes this
    // screen, which empties the list during the loop.
    for (const Ref<UI>& child : std::vector(children)) child->shown();
    if (std::exchange(closeWhenShown, false)) close();
}

void UI::leaveTree()
{
    if (std::exchange(released, true)) return;   // its callbacks may try to remove it again
    const Ref<UI> alive(this);
    if (uiType != Type::bar) lastScene = scene();   // a bar's scene may hold the bar: neither would ever go
    // The parent pointers are cleared after this call, so that children leaving the tree inside it
    // can still climb to the scene and keep it as their last one.
    onRemove();
    parentScene = nullptr;
    parentUI = nullptr;
}

void UI::onRemove()
{
    for (const Ref<UI>& child : std::exchange(children, {})) child->leaveTree();
    unregistAllMsg();
    parts.clear();
    valid = false;
}

void UI::heartbeat(double dt)
{
    // A child's heartbeat may remove its siblings: the copy keeps the loop sound, and the check
    // skips those that have gone meanwhile.
    for (const Ref<UI>& child : std::vector(children))
        if (child->isValid()) child->heartbeat(dt);
}

void UI::close()
{
    if (!valid) return;
    switch (uiType) {
    // Not added yet, so nobody could remove it; shown() catches up on it.
    case Type::none: closeWhenShown = true; break;
    case Type::child:
        if (parentUI) parentUI->close();
        break;
    case Type::normal: parentScene->removeUI(this); break;
    case Type::modal: parentScene->removeModalUI(this); break;
    case Type::bar: break;
    }
}

void UI::closeAll()
{
    if (const Ref<Scene> owner = scene()) owner->closeAllUI();
}

void UI::addUI(Ref<UI> screen)
{
    if (const Ref<Scene> owner = scene()) owner->addUI(screen);
}

void UI::addModalUI(Ref<UI> screen, int z)
{
    if (const Ref<Scene> owner = scene()) owner->addModalUI(screen, z);
}

void UI::addCCNode(Ref<Node> node)
{
    vq::uiHelper::uiAdaption(*node);
    frameNode->addChild(node);
    // The node just added to a frame is its own layout; whatever follows belongs inside
    // widgetRoot, which must be set by then.
    if (isFrame) frameNode = widgetRoot;
}

void UI::addChildUI(Ref<UI> screen, int z)
{
    screen->added(Type::child, nullptr, this);
    frameNode->addChild(screen->layer, z);
    children.push_back(screen);
    // A frame redirects later content into itself, so it has to be added before the layout it
    // surrounds.
    if (screen->isFrame) frameNode = screen->widgetRoot;
    // Before this screen is shown, the child waits too: shown() passes the call on to it.
    if (isShown) screen->shown();
}

void UI::removeChildUI(UI* screen)
{
    const auto found = std::find(children.begin(), children.end(), screen);
    if (found == children.end()) return;
    const Ref<UI> removed = *found;
    // Taken off the list before it leaves the tree, so a callback that tries to remove it again
    // finds nothing; the Ref keeps it alive until its layer is gone.
    children.erase(found);
    removed->leaveTree();
    removed->layer->removeFromParent();
}

// --- requests

void UI::operate(Node* tapped, int channel, int type, Record fields, vq::ReplyFn onSuccess,
                 vq::ReplyFn onRefused)
{
    const Ref<UI> alive(this);
    vq::HttpCmd request = vq::operation(channel, type, std::move(fields),
                                        [alive, onSuccess, onRefused](const Record& reply) {
                                            // A reply without a result reads as -1 and so counts
                                            // as refused.
                                            const vq::ReplyFn& next = vq::num(reply, "result", -1) == 0 ? onSuccess : onRefused;
                                            if (next) next(reply);
                                        });
    request.hideLoading = showLoading(tapped);
    request.mayBeRefused = static_cast<bool>(onRefused);
    vq::httpCmdSequence.send(std::move(request));
}

std::function<void()> UI::showLoading(Node* anchor)
{
    Ref<Node> spinner = vq::uiEffect::spinner();
    loadingLayer->addChild(spinner);
    // Overlapping requests share the lock: with two, the count goes 1, 2, 1, 0; the lock is set at
    // the first 1 and lifted at 0.
    ++loadingNum;
    if (isShown && valid) {
        placeSpinner(*spinner, anchor);
        if (loadingNum == 1) setLocked(true);
    } else {
        waitingSpinners.emplace_back(spinner, anchor);
    }
    return [alive = Ref<UI>(this), spinner] { alive->hideSpinner(spinner); };
}

void UI::placeSpinner(Node& spinner, Node* anchor)
{
    const Vec middle{game.visibleSize.width / 2, game.visibleSize.height / 2};
    spinner.setPosition(loadingLayer->toLocal(anchor ? anchor->centre() : middle));
}

void UI::hideSpinner(const Ref<Node>& spinner)
{
    // A removed screen no longer counts its spinners, but its request may have locked the main
    // menu, which outlasts it and has to be released.
    if (!valid) {
        if (game.curScene) game.curScene->lockMainMenu(false);
        return;
    }
    // The reply may come before the screen is shown; the spinner must then not be placed later.
    std::erase_if(waitingSpinners, [&](const auto& waiting) { return waiting.first == spinner; });
    spinner->removeFromParent();
    if (--loadingNum <= 0) setLocked(false);
}

void UI::setLocked(bool locked)
{
    loadingLayer->setSize(locked ? game.visibleSize : Size{});
    if (game.curScene) game.curScene->lockMainMenu(locked);
}

// --- slides

void UI::moveIn(int direction, double seconds)
{
    const auto [width, height] = game.visibleSize;
    // Indexed by direction: 1 moves right, so the content starts one width to the left and ends at
    // 0. Other numbers fall back to entry 0 and cause no shift.
    const Vec starts[] = {{}, {-width, 0}, {width, 0}, {0, height}, {0, -height}};
    uiLayer->setPosition(starts[direction >= 1 && direction <= 4 ? direction : 0]);
    aniLockLayer->setSize(game.visibleSize);
    uiLayer->run(action::sequence({action::moveTo(seconds, {}), action::call([this] { aniLockLayer->setSize({}); })}));
}

void UI::moveOut(int direction, double seconds, EndAction endAction)
{
    const auto [width, height] = game.visibleSize;
    const Vec targets[] = {{}, {width, 0}, {-width, 0}, {0, -height}, {0, height}};
    aniLockLayer->setSize(game.visibleSize);
    uiLayer->run(action::sequence({action::moveTo(seconds, targets[direction >= 1 && direction <= 4 ? direction : 0]),
                                   action::call([this, endAction] {
                                       // Closing may drop the last other reference to the screen
                                       // while this callback still uses it.
                                       const Ref<UI> alive(this);
                                       aniLockLayer->setSize({});
                                       if (endAction == CLOSE) close();
                                       if (endAction == PUT_BACK) uiLayer->setPosition(0, 0);
                                   })}));
}

// --- building

void UI::openPage(const std::string& layout, const std::string& title, bool hideGold)
{
    auto frame = make<UI_fullScreenFrame>(hideGold);
    frame->setTitle(title);
    // The frame comes first, so that openPlain puts the layout inside it.
    addChildUI(frame);
    openPlain(layout);
}

void UI::openPopup(const std::string& layout, const std::string& title)
{
    root = loadLayout(config.dirUI.root + layout);
    addChildUI(make<UI_popFrame>(*root, title));
    addCCNode(root);
}

void UI::openPlain(const std::string& layout)
{
    root = loadLayout(config.dirUI.root + layout);
    addCCNode(root);
}

void UI::onTap(Node& widget, std::function<void()> action, std::string sound)
{
    // The handler captures a plain pointer: a Ref would tie screen, widget and handler into a ring
    // that is never freed. The Ref below holds the screen just for the run, as the action may
    // close it.
    widget.onTouch([this, action = std::move(action), sound = std::move(sound)](const Touch& touch) {
        const auto* button = dynamic_cast<const Button*>(touch.node);
        if (button && !button->enabled()) return;
        const Ref<UI> alive(this);
        vq::uiHelper::btnImgTouched(touch, sound);
        if (touch.ended()) action();
    });
}

void UI::onTap(std::string_view name, std::function<void()> action, std::string sound)
{
    onTap(widget(name), std::move(action), std::move(sound));
}

void UI::setEnabled(std::string_view name, bool enabled)
{
    Node& target = widget(name);
    if (auto* button = dynamic_cast<Button*>(&target)) button->setEnabled(enabled);
    else target.setTouchEnabled(enabled);
}
