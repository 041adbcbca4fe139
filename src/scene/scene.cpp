/*
 * Carries whatever is on the screen: a root node with the scene's own layer, the messages above it
 * and the notices on top. enter() first shuts down the scene before, then puts the new root on the
 * screen; the root reports back through entered() and exited(). Screens pass through add() and
 * removeUI(), which keep the list uis and the tree in step. preExit() makes the scene invalid and
 * empties that list, and from then on add() turns screens away. Since callbacks may leave the
 * scene at almost any point, several methods hold a reference to it while they run.
 */
#include "scene/scene.h"

#include "engine/app.h"
#include "engine/pictures.h"
#include "game.h"
#include "ui/hero/heroLevelup.h"
#include "ui/hint/hintFrame.h"
#include "ui/hint/httpErrorHint.h"
#include "ui/mainMenu/mainMenu.h"
#include "ui/msgBox/msgBox.h"
#include "vq/hints.h"
#include "vq/httpCmd.h"
#include "vq/lang.h"
#include "vq/sequenceAniHelper.h"
#include "vq/uiHelper.h"

#include "dataMgr/chatRoom.h"
#include "dataMgr/guide.h"
#include "player.h"

using namespace engine;
using namespace vq::uiHelper;

namespace {
constexpr int HINT_FRAME_NUM_AT_ONE_TIME = 3;
// The clouds lie one above this and so cover the quit box as well.
constexpr int quitBoxZ = 1000;
}

// The root node on the screen. It keeps its scene alive while it is there.
class Scene::Root : public Node
{
public:
    // A plain pointer, as the scene owns this root. The counted reference in shown exists just
    // between entered() and exited(); a lasting one would keep both alive for good.
    Scene* owner = nullptr;
    void entered() override
    {
        shown = owner;
        if (shown) shown->entered();
    }
    void exited() override
    {
        // shown is emptied first, while the local reference keeps the scene alive until its
        // exited() is through.
        if (const Ref<Scene> left = std::exchange(shown, nullptr)) left->exited();
    }

private:
    Ref<Scene> shown;
};

Scene::Scene(MapLevel mapLevel_)
    : mapLevel(mapLevel_), sceneNode(make<Root>()), layer(make<Node>()), msgLayer(make<Node>()), noticeLayer(make<Node>()),
      normalLayer(layer.get()), modalLayer(layer.get()), hintLayer(make<Node>())
{
    static_cast<Root&>(*sceneNode).owner = this;
    sceneNode->addChild(layer);
    sceneNode->addChild(msgLayer);
    sceneNode->addChild(noticeLayer);

    std::vector<HintFrame*> frames;
    for (int i = 0; i < HINT_FRAME_NUM_AT_ONE_TIME; ++i) {
        hintFrames.push_back(make<UI_hintFrame>());
        frames.push_back(hintFrames.back().get());
        hintLayer->addChild(hintFrames.back()->layer);
    }
    msgLayer->addChild(hintLayer, -1);                   // below the error box
    hintFrameMgr.attachHintFrame(frames);
    errorFrame = make<UI_httpErrorHint>();
    msgLayer->addChild(errorFrame->layer);
    hintFrameMgr1.attachHintFrame({errorFrame.get()});
    // These receivers are shared by all scenes, so the scene built last sets them. They capture
    // nothing and thus do not depend on its life.
    vq::hintReceivers = {[](Record entry) { hintFrameMgr.popHintFrame(std::move(entry)); },
                         [](Record entry) { hintFrameMgr1.popHintFrame(std::move(entry)); }};
    initSysNotice();
}

Scene::~Scene()
{
    // The root may outlive the scene; entered() then finds null and does nothing.
    static_cast<Root&>(*sceneNode).owner = nullptr;
    hintFrameMgr.detachHintFrame(hintFrames.front().get());
    hintFrameMgr1.detachHintFrame(errorFrame.get());
}

// --- coming and going

void Scene::enter()
{
    const std::clock_t begin = std::clock();
    // The reference keeps the old scene alive through its own preExit() and the change of roots,
    // even when game.curScene held the last one.
    const Ref<Scene> previous = game.curScene;
    if (previous && previous.get() != this) previous->preExit();
    App::instance().runScene(sceneNode);
    game.curScene = this;
    constexpr double tooLong = 0.2;
    player.clockEnd("Scene:enter", begin, tooLong);
}

void Scene::entered()
{
    onEnter();
    sceneNode->everyFrame([this](double seconds) {
        // Frames add up until the interval is reached, and the heartbeat gets the whole sum. With
        // an interval of 1 and frames of 0.4 it comes at the third frame with 1.2, and counting
        // starts again at 0.
        sinceHeartbeat += seconds;
        if (sinceHeartbeat < config.interval.sceneHeartbeat) return;
        const Ref<Scene> alive(this);
        heartbeat(std::exchange(sinceHeartbeat, 0));
    });
    addTouchSparks();
}

void Scene::preExit()
{
    unregistAllMsg();
    valid = false;                                  // what a closing box opens now is refused
    // The list is emptied before the screens are told, so one that closes itself or another
    // meanwhile finds nothing in removeUI().
    for (const Ref<UI>& ui : std::exchange(uis, {})) {
        ui->leaveTree();
        ui->layer->removeFromParent();              // the scene takes touches until the next frame
    }
    quitDlg = nullptr;
    mainMenu = nullptr;
    curtain = nullptr;
    afterExit = {};                                 // it may hold what holds the scene
}

void Scene::exited()
{
    // Covers a root that left the screen without enter() of another scene; otherwise preExit() has
    // already run.
    if (valid) preExit();
}

void Scene::heartbeat(double dt)
{
    // Works on a copy, since a heartbeat may open or close screens. Those closed on the way are
    // still in the copy and are passed over by isValid().
    for (const Ref<UI>& ui : std::vector(uis))
        if (ui->isValid()) ui->heartbeat(dt);
}

// --- screens

void Scene::add(Ref<UI> screen, UI::Type type, Node* parent, int z)
{
    if (!valid) return screen->leaveTree();   // opened too late, by a reply to a screen of a scene that was left
    // The screen learns its scene before it enters the tree, and shown() runs once it is listed,
    // so it can already close itself there.
    screen->added(type, this, nullptr);
    parent->addChild(screen->layer, z);
    uis.push_back(screen);
    screen->shown();
    uiChanged();
}

void Scene::addUI(Ref<UI> screen)
{
    add(screen, UI::Type::normal, normalLayer, 0);
}

void Scene::addModalUI(Ref<UI> screen, int z)
{
    add(screen, UI::Type::modal, modalLayer, z);
}

void Scene::placeBar(Ref<UI> bar, Node* parent, int z)
{
    add(bar, UI::Type::bar, parent ? parent : layer.get(), z);
}

void Scene::removeUI(UI* screen)
{
    const auto found = std::find(uis.begin(), uis.end(), screen);
    // A screen that is no longer listed is left alone, so closing twice does nothing.
    if (found == uis.end()) return;
    const Ref<UI> removed = *found;
    // Taken off the list before leaveTree(), so that a callback that closes the same screen again
    // ends at the test above. The reference keeps it alive meanwhile.
    uis.erase(found);
    removed->leaveTree();
    removed->layer->removeFromParent();
    uiChanged();
}

void Scene::removeAll(UI::Type type)
{
    const std::vector<Ref<UI>> present = uis;   // callbacks of a closing screen may close or open others
    // The newest goes first. Screens closed by a callback are skipped in removeUI(); those opened
    // meanwhile are not in the copy and stay.
    for (auto ui = present.rbegin(); ui != present.rend(); ++ui)
        if ((*ui)->type() == type) removeUI(*ui);
}

void Scene::closeAllUI()
{
    const Ref<Scene> alive(this);
    removeAllModalUI();
    removeAllUI();
}

int Scene::countUI(UI::Type type) const
{
    return static_cast<int>(std::count_if(uis.begin(), uis.end(), [&](const Ref<UI>& ui) { return ui->type() == type; }));
}

UI* Scene::topUI(UI::Type type) const
{
    // Top means added last; the z given to a modal screen is not looked at.
    const auto found = std::find_if(uis.rbegin(), uis.rend(), [&](const Ref<UI>& ui) { return ui->type() == type; });
    return found == uis.rend() ? nullptr : found->get();
}

void Scene::uiChanged()
{
    if (auto* bar = dynamic_cast<UI_mainMenu*>(mainMenu.get())) bar->reset();
    // A hint would lie over the card of a new level. Off the screen its time stands still.
    if (findUI<UI_heroLevelup>()) hintLayer->removeFromParent();
    else if (!hintLayer->parent()) msgLayer->addChild(hintLayer, -1);
}

void Scene::lockMainMenu(bool locked)
{
    if (mainMenu) mainMenu->loadingLayer->setSize(locked ? game.visibleSize : Size{});
}

bool Scene::closeTop()
{
    // Modal screens all go at once, normal ones singly. False means that nothing was open, and
    // backKey() goes on to the quit box.
    if (countUI(UI::Type::modal) > 0) {
        removeAllModalUI();
        return true;
    }
    UI* top = topUI(UI::Type::normal);
    if (top) removeUI(top);
    return top != nullptr;
}

bool Scene::showsServerError() const
{
    return errorFrame->layer->visible();
}

void Scene::backKey()
{
    if (vq::httpCmdSequence.haveLoadingUI()) return;
    // Until the guide is finished back() is not called, so the key closes no other screen and just
    // deals with the quit box.
    if (player.guide->isFinished() && back()) return;
    if (quitDlg) return removeModalUI(quitDlg);
    using vq::lang::getStrByID;
    quitDlg = make<UI_warningMsgBox>(MsgBoxTexts{getStrByID(6034), getStrByID(11), getStrByID(6035), getStrByID(6036)},
                                     [this] {
                                         quitDlg = nullptr;
                                         game.over();
                                     },
                                     [this] { quitDlg = nullptr; });
    addModalUI(quitDlg, quitBoxZ);
}

// --- transitions and touches

void Scene::onEnterAnim(Ref<Node> examples)
{
    playClouds(true, {}, std::move(examples));
}

void Scene::onExitAnim(std::function<void()> then)
{
    // While the clouds are closing, a second call merely replaces the goal: asked for A and then
    // B, the scene goes to B, with one animation.
    const bool closing = static_cast<bool>(afterExit);
    afterExit = std::move(then);
    if (!closing)
        playClouds(false, [this] {
            // The goal is moved out before it runs, because entering the next scene calls
            // preExit(), which clears afterExit and would destroy the function in the middle of
            // its call.
            if (const auto next = std::exchange(afterExit, {})) next();
        });
}

void Scene::playClouds(bool opening, std::function<void()> then, Ref<Node> examples)
{
    constexpr int images = 13;
    auto cover = make<Panel>();
    cover->setName("clouds");
    cover->setSize(game.visibleSize);
    // Takes the touches, so nothing behind the clouds can be pressed while they move.
    cover->setTouchEnabled(true);
    addCCNode(cover, quitBoxZ + 1);
    Ref<Node> clouds = vq::sequenceAniHelper::createAnimSprite_byPng(
        "clouds", images, 1.0 / images, [this, shade = cover.get(), then = std::move(then)] {
            // The goal called next may replace this scene and drop the last other reference to it,
            // yet valid is read afterwards.
            const Ref<Scene> alive(this);
            if (then) then();
            if (valid) shade->removeFromParent();   // a scene that is left stays covered until the next one shows
        }, !opening);
    clouds->setAnchor(0, 0);
    clouds->setScale(3 * RA_scaleX, 3 * RA_scaleY);
    clouds->setPosition(0, -200 * RA_scaleY);
    if (!opening) return cover->addChild(clouds);

    // They stand still until the scene behind them is painted.
    constexpr Color mist{233, 238, 244};
    // The copy is what shows at first. The animated node waits in the callback below and joins the
    // tree when the curtain opens.
    Ref<Node> closed = clouds->clone();
    cover->setBackground(mist);
    cover->addChild(closed);
    // Just below the cover, so the examples are in the tree but hidden by it.
    if (examples) addCCNode(examples, quitBoxZ);
    curtain = std::make_unique<Curtain>();
    // The still node is passed as a plain pointer: a counted one inside its own callback would
    // keep it alive forever.
    closed->everyFrame([this, clouds, examples, shade = cover.get(), still = closed.get()](double) {
        // The curtain is null once the clouds have opened or the scene was left, and nothing more
        // is done.
        if (!curtain || !curtain->mayOpen()) return;
        curtain = nullptr;
        if (examples) examples->removeFromParent();
        shade->setBackground({0, 0, 0, 0});
        shade->addChild(clouds);
        // Last, since this callback belongs to the node that is removed.
        still->removeFromParent();
    });
}

// Sparks where the player touches, above everything; they take no touch away.
void Scene::addTouchSparks()
{
    auto sparksLayer = make<Node>();
    Node* above = sparksLayer.get();
    sparksLayer->observeTouches([above, last = Vec{}](const Touch& touch) mutable {
        const double far = 40 * RA_scale;
        // Measured from the last spark, not the last event. At a scale of 1, a finger that began
        // at x 100 leaves none at 130 and the next one at 141.
        const bool moved = std::abs(touch.point.x - last.x) > far || std::abs(touch.point.y - last.y) > far;
        if (touch.phase == TouchPhase::began) above->removeAllChildren();
        else if (touch.phase != TouchPhase::moved || !moved) return;
        last = touch.point;
        Ref<Node> sparks = makeSparks({.image = config.dirUI.particle + "touch.png", .count = 8, .seconds = 0.45, .speed = 70});
        sparks->setPosition(touch.point);
        above->addChild(sparks);
    });
    sceneNode->addChild(sparksLayer);
}

// --- system notices scroll through a bar near the top

void Scene::initSysNotice()
{
    constexpr double topMargin = 180, sideMargin = 60, barHeight = 33;
    const auto [width, height] = game.visibleSize;
    noticeBar = make<Image>(config.dirUI.common + "sys_notice_bar.png");
    noticeBar->setName("ImageView_noticeBar");
    noticeBar->setAnchor(0, 0);
    noticeBar->setPosition(40 * RA_scaleX, height - topMargin * RA_scaleY);
    noticeBar->setScale(RA_scaleX, RA_scaleY);
    noticeBar->setOpacity(0);
    noticeLayer->addChild(noticeBar);

    noticeViewSize = {width - 2 * sideMargin * RA_scaleX, barHeight * RA_scaleY};
    auto window = make<Node>();
    // Cuts the text off at the ends of the bar while it runs through.
    window->setClipping(true);
    window->setSize(noticeViewSize);
    window->setPosition(sideMargin * RA_scaleX, height - topMargin * RA_scaleY);
    noticeLabel = make<Label>("", std::ceil(22 * RA_scale));
    noticeLabel->setName("Label_notice");
    noticeLabel->setAnchor(0, 0.5);
    window->addChild(noticeLabel);
    noticeLayer->addChild(window);

    listen<MSG::CHATINFO_NEW>([this](const ChatNews& news) {
        if (news.type == ChatRoom::NOTICES) showSysNotice();
    });
    // Notices may have come in before this scene was there to listen.
    showSysNotice();
}

void Scene::showSysNotice()
{
    const ChatLine notice = player.chatRoom->curShowNotice();
    // One text runs at a time. A notice that arrives meanwhile needs no start of its own, as
    // scrollNotice() asks for the next one at its end.
    if (!notice || noticeScrolls) return;
    noticeScrolls = true;
    scrollNotice(notice->text);
}

void Scene::scrollNotice(const std::string& text)
{
    // A new notice may come while the bar still fades out after the last; the fading would go on
    // and hide it.
    noticeBar->stopAllActions();
    noticeBar->setOpacity(255);
    noticeLabel->stopAllActions();
    noticeLabel->setText(text);
    noticeLabel->setPosition(noticeViewSize.width, noticeViewSize.height / 2);
    const double length = noticeLabel->size().width;
    // Keeps the pace nearly even for texts of different length. On a screen 640 wide at a scale of
    // 1, a text of 300 runs from 520 to -320, which is 840 points in 8 seconds.
    const double seconds = 5 + length / (100 * RA_scaleX);
    noticeLabel->run(action::sequence(
        {action::moveTo(seconds, {-length - 20, noticeViewSize.height / 2}), action::call([this] {
             if (const ChatLine next = player.chatRoom->nextShowNotice()) return scrollNotice(next->text);
             noticeBar->run(action::fadeOut(2));
             noticeLabel->setText("");
             noticeScrolls = false;
         })}));
}
