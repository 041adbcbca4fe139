/*
 * Stages the tutorial's battle around the player's city, which is the origin of `ground`. The
 * constructor builds the ground first, since the menu layer hangs on it, then listens for
 * GUIDE_STEP. Each step number known to `onGuideStep` draws trails, adds soldiers, waits for a tap
 * on the city or starts a film. Trails and soldiers pile up in `feet`, `enemys` and `forces` from
 * step to step until `playFilm` empties the three lists.
 */
#include "scene/guideBattle.h"

#include "dataMgr/guide.h"
#include "game.h"
#include "player.h"
#include "scene/kingdom/battleGround.h"
#include "scene/kingdom/trail.h"
#include "ui/battleAnimation.h"
#include "ui/bigMap/popmenuMap.h"
#include "ui/mainMenu/mainHeaderInfo.h"
#include "ui/mainMenu/mainMenu.h"
#include "vq/sequenceAniHelper.h"
#include "vq/uiHelper.h"

#include <map>
#include <utility>

using namespace engine;
using vq::uiHelper::RA_scaleMax;

namespace {

// Factors of RA_scaleMax. The ground starts at the far one, and `openCity` brings it to the near
// one.
constexpr double farZoom = 0.5, nearZoom = 1;
constexpr int cityTapped = 2006;

// `files` leads from the head of one file to the head of the next, `inFile` from a soldier to the
// one behind him. With "S" at {-80, 400} the third file starts at {40, 400}, and its second
// soldier stands at {40, 470}.
struct Spacing {
    Vec files, inFile;
};
// The keys are all the directions that `addArmies` accepts; `at` throws for any other.
const std::map<std::string_view, Spacing> spacings{
    {"ES", {{50, 50}, {-60, 40}}},   {"S", {{60, 0}, {0, 70}}},        {"WS", {{-50, 50}, {60, 40}}},
    {"EN", {{50, -50}, {-60, -40}}}, {"WN", {{-50, -50}, {60, -40}}}, {"N", {{60, 0}, {0, -70}}}};

}  // namespace

GuideBattle::GuideBattle() : Scene(GUIDE_BATTLE)
{
    buildGround();
    buildBars();
    if (game.services.audio) game.services.audio->playMusic("sound/background2.mp3");
    listen<MSG::GUIDE_STEP>([this](int step) { onGuideStep(step); });
}

GuideBattle::~GuideBattle() = default;

void GuideBattle::buildGround()
{
    ground = makeBattleGround();
    ground->setPosition(game.visibleSize.width / 2, game.visibleSize.height / 2);
    ground->setScale(farZoom * RA_scaleMax);
    myCity = make<Image>(config.dirUI.map + "hostile_home5.png");
    ground->addChild(myCity, 1);
    addCCNode(ground);
}

void GuideBattle::buildBars()
{
    auto info = make<Node>(), normal = make<Node>(), modal = make<Node>();
    for (const Ref<Node>& each : {info, normal, modal}) addCCNode(each);
    normalLayer = normal.get();
    modalLayer = modal.get();
    placeBar(make<UI_mainHeaderInfo>(), info);
    mainMenu = make<UI_mainMenu>(this);
    placeBar(mainMenu, info);
    auto menuLayer = make<Node>();
    // A child of the ground, so the menu moves and scales with the city, and in front of it (2
    // against 1).
    ground->addChild(menuLayer, 2);
    popmenu = make<UI_guidePopmenuMap>(*menuLayer);
    // The menu is told the near scale at once, because `openCity` shows it only after zooming
    // there.
    popmenu->zoomed(nearZoom * RA_scaleMax);
    placeBar(popmenu, info);
}

void GuideBattle::preExit()
{
    constexpr double tooLong = 0.3;
    // Taken before the base class's part, so that the measured time includes it.
    const std::clock_t begin = std::clock();
    Scene::preExit();
    popmenu = nullptr;
    player.clockEnd("GuideBattle:preExit", begin, tooLong);
}

void GuideBattle::showPopmenu()
{
    popmenu->onShow({});
}

// --- the tutorial's steps

void GuideBattle::onGuideStep(int step)
{
    enum Step { SIEGE = 2004, REINFORCED = 20111, DEFENCE = 2012, ALLIES = 70121, ATTACK = 7013 };
    enum Film { OF_DEFENCE = 1, OF_ATTACK };
    constexpr double zoomOut = 0.8;
    // Trails start at multiples of the screen's width from the city. For a width of 640
    // `upperLeft` is {-960, 640} and `above` is {0, 1280}.
    const double width = game.visibleSize.width;
    const Vec above{0, 2 * width}, below{0, -width};
    const Vec upperLeft{-1.5 * width, width}, upperRight{1.5 * width, width}, lowerLeft{-1.5 * width, -width}, lowerRight{1.5 * width, -width};
    switch (step) {
    case SIEGE:
        for (const Vec from : {upperLeft, above, upperRight}) createLine(from, false);
        for (const Vec from : {lowerLeft, lowerRight}) createLine(from, true);
        // Up to 27 enemies (9 files of 3) come from above and 40 friends (8 files of 5) from
        // below.
        addArmies({{"ES", {-460, 200}, 3}, {"S", {-80, 400}, 3}, {"WS", {460, 200}, 3}}, enemys);
        return addArmies({{"EN", {-460, -200}, 4}, {"WN", {460, -200}, 4}}, forces);
    case ALLIES:
        for (const Vec from : {upperLeft, above, upperRight, lowerLeft, lowerRight, below}) createLine(from, true);
        return addArmies({{"ES", {-460, 200}, 3}, {"S", {-80, 400}, 2}, {"WS", {460, 200}, 3}, {"EN", {-460, -200}, 3},
                          {"WN", {460, -200}, 4}, {"N", {-120, -400}, 4}}, forces);
    case cityTapped:
        // `control` holds its own reference to the city, so the node it hands out lives as long as
        // the binding does.
        player.guide->bind2Node(step, {.control = [city = myCity] { return city.get(); }, .act = [this] { openCity(); }});
        return;
    case REINFORCED:
        // This puts at least one trail into `feet` before the zoom starts. If the list is empty
        // when the zoom ends, a film has come between and the soldiers must stay away.
        createLine(below, true);
        ground->run(action::sequence({action::scaleTo(zoomOut, farZoom * RA_scaleMax), action::call([this] {
            if (!feet.empty()) addArmies({{"N", {-120, -400}, 6}}, forces);     // the film may have cleared the ground
        })}));
        return;
    case DEFENCE: return playFilm(OF_DEFENCE);
    case ATTACK: return playFilm(OF_ATTACK);
    default: return;
    }
}

void GuideBattle::createLine(Vec from, bool friendly)
{
    feet.push_back(make<Trail>(from, Vec{}, friendly));
    ground->addChild(feet.back());
}

void GuideBattle::addArmies(std::initializer_list<Column> columns, std::vector<Ref<Node>>& list)
{
    static const std::vector<const char*> own{"chief", "chief", "cavalry", "archer", "stoneThrower"}, enemy{"crusades", "archer2", "archer2"};
    for (const Column& column : columns) {
        const Spacing& spacing = spacings.at(column.direction);
        for (int file = 0; file < column.files; ++file) {
            Vec place = column.place + spacing.files * file;
            // The list itself decides the side: its address is compared, so a copy of `forces`
            // would get enemy soldiers.
            for (const char* kind : &list == &forces ? own : enemy) {
                const Ref<Image> soldier = vq::sequenceAniHelper::createArmyAnim(kind, "walk", column.direction, {.loop = true, .randomStart = true});
                // A soldier without a picture takes no place; those behind him move up.
                if (!soldier) continue;
                soldier->setPosition(place);
                ground->addChild(soldier);
                list.push_back(soldier);
                place = place + spacing.inFile;
            }
        }
    }
}

void GuideBattle::openCity()
{
    constexpr double zoomIn = 0.3;
    // The menu needs the end of the zoom, and the tutorial goes on only after another 0.3 seconds,
    // 0.6 after the tap.
    ground->run(action::sequence({action::scaleTo(zoomIn, nearZoom * RA_scaleMax), action::call([this] { showPopmenu(); }),
                                  action::delay(zoomIn), action::call([] { player.guide->stepEx({cityTapped}); })}));
}

void GuideBattle::playFilm(int type)
{
    // `exchange` empties the member before the first node goes, while the temporary keeps the
    // nodes alive until the loop is done.
    for (auto* list : {&enemys, &forces, &feet})
        for (const Ref<Node>& each : std::exchange(*list, {})) each->removeFromParent();
    addUI(make<UI_battleAnimation>(type));
}
