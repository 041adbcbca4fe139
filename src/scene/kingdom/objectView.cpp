/*
 * Builds the pictures of whatever can stand on a tile as two separate nodes, `body` and `signs`,
 * with the middle of the tile as their origin. makeObjectView picks the drawing function by the
 * object's type, and each of them hangs its sprites, name plate and marks on those two nodes. The
 * looks are fixed when they are made, apart from the animations and the flames of a defeated city,
 * which follow the server's clock. A changed object therefore needs a new view.
 */
#include "scene/kingdom/objectView.h"

#include "config.h"
#include "dataMgr/activity/kingdomActivityMgr.h"
#include "engine/widgets.h"
#include "game.h"
#include "player.h"
#include "playerData/lordName.h"
#include "scene/kingdom/bossInfo.h"
#include "scene/kingdom/namePlate.h"
#include "vq/lang.h"
#include "vq/sequenceAniHelper.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/itemRows.h"

#include <algorithm>
#include <cmath>

using namespace engine;
using globalData::ARMY_BELONG;
using vq::lang::getStrByID;

namespace {

constexpr Color allyColor{107, 229, 225}, enemyColor{255, 83, 83}, resourceColor{255, 216, 0}, allianceBossColor{255, 0, 234};

Ref<Image> add(Node& parent, const std::string& path, Vec place, double scale = 1)
{
    auto image = make<Image>(path);
    image->setPosition(place);
    image->setScale(scale);
    parent.addChild(image);
    return image;
}

// The anchor, a tenth of the way up the picture, lies 34 below the middle of the tile, so that
// buildings of different heights stand on the same spot.
Ref<Image> addPicture(Node& body, const std::string& name)
{
    Ref<Image> picture = add(body, config.dirUI.map + name + ".png", {0, -34});
    picture->setAnchor(0.5, 0.1);
    return picture;
}

// Twelve frames take one second. Additive drawing only brightens what lies below, which suits glow
// and fire.
Ref<Image> addLight(Node& picture, const char* name, int frames, Vec place, double scale)
{
    Ref<Image> light = vq::sequenceAniHelper::createAnimSprite("bigMap", name, frames, 1.0 / 12);
    light->setAdditive(true);
    light->setPosition(place);
    light->setScale(scale);
    picture.addChild(light);
    return light;
}

Ref<Image> addName(Node& signs, const std::string& name, Color color)
{
    constexpr double letters = 20, height = 28;
    Ref<Image> plate = makeNamePlate(name, color, letters, {20, height});
    plate->setPosition(0, -60);
    // An empty name hides the plate, but callers still get one they can hang things on, as
    // drawCity does with the VIP icon.
    plate->setVisible(!name.empty());
    signs.addChild(plate);
    return plate;
}

// 1 to 5
int cityLook(int castleLevel)
{
    constexpr int pictures = 5;
    const MainRow* row = game.data.main.atLevel(castleLevel);
    // A level without a row gets picture 1. The clamp also guards drawCity, which uses the result
    // less one as an index into arrays of five.
    return std::clamp(row ? row->mapImg : 1, 1, pictures);
}

void drawCity(const MapObject& city, ObjectView& view)
{
    constexpr Vec shields[] = {{125, 85}, {120, 90}, {125, 90}, {130, 100}, {125, 108}};
    constexpr double shieldScales[] = {0.73, 0.82, 0.82, 0.93, 1};
    const int number = cityLook(city.level);
    // A city with serverID 0 is not at war, whatever enemy() returns.
    const bool atWar = city.serverID != 0 && player.kingdomActivityMgr->enemy() == city.serverID;
    Ref<Image> picture = addPicture(*view.body, (atWar ? "hostile_home" : "home_icon") + std::to_string(number));
    // The shield has a place and a size for each of the five pictures: look 1 puts it at 125, 85
    // with scale 2 * 0.73 = 1.46.
    if (city.proCD) addLight(*picture, "protect", 20, shields[number - 1], 2 * shieldScales[number - 1]);
    // `defeated` is the server time at which the fire ends. A city whose time has passed gets no
    // flames at all; one still burning gets three under a common node, so that a single call hides
    // them together.
    if (city.defeated > player.getServerTime()) {
        auto flames = make<Node>();
        for (const Vec place : {Vec{80, 110}, {120, 160}, {160, 90}}) addLight(*flames, "fire", 12, place, 1);
        picture->addChild(flames);
        // By the clock: out of view nothing goes on.
        flames->everyFrame([fire = flames.get(), end = city.defeated](double) { fire->setVisible(end > player.getServerTime()); });
    }

    // Everything but ENEMY counts as friendly, so the player's own city has the same colour as
    // those of allies.
    const bool friendly = globalData::getArmyBelong(city.id, city.unionID) != ARMY_BELONG::ENEMY;
    Ref<Image> plate = addName(*view.signs, lordName(city.unionName, city.name), friendly ? allyColor : enemyColor);
    if (city.vipCD && city.vipLv > 0)
        add(*plate, config.dirUI.common + "vip_icon_" + std::to_string(city.vipLv) + ".png", {-12, 14}, 0.4);
    add(*view.signs, config.dirUI.building + "lvPlate.png", {64, -28}, 0.6);
    add(*view.signs, config.dirUI.building + "lv" + std::to_string(city.level) + ".png", {64, -27}, 0.6);
    if (city.captive > 0) add(*view.signs, config.dirUI.common + "kd_10.png", {0, 96});
    if (city.title != 0) add(*view.signs, config.dirUI.title + std::to_string(city.title) + ".png", {-52, 104}, 0.55);
}

void drawPool(const MapObject& pool, const ArmyInfo* army, ObjectView& view)
{
    const ResourcesRow* row = game.data.resources.bySid(pool.sid);
    addPicture(*view.body, "res" + std::to_string(pool.sid));
    // A sid without a row gives an empty name, and addName then hides the plate.
    addName(*view.signs, row ? row->name : std::string(), resourceColor);
    if (!army) return;
    // The mark depends on the gatherer's pid and unionID alone. TileView's comparison of armies
    // relies on that: if more of the army is shown here, it must compare more there.
    const ARMY_BELONG belongs = globalData::getArmyBelong(army->pid, army->unionID);
    const char* mark = belongs == ARMY_BELONG::ME ? "kd_7.png" : belongs == ARMY_BELONG::ALLIANCE ? "kd_8.png" : "kd_9.png";
    add(*view.signs, config.dirUI.common + mark, {0, 70});
}

void drawBoss(const MapObject& object, ObjectView& view)
{
    constexpr double barWidth = 125, barHeight = 12;
    const BossInfo boss = bossInfo(object);
    Ref<Image> sprite = vq::sequenceAniHelper::createAnimation(boss.animation);
    sprite->setAnchor(0.5, 0);
    sprite->setPosition(0, -52);
    sprite->setScale(0.66);
    view.body->addChild(sprite);
    addName(*view.signs, boss.name, object.isEliteBoss() ? allianceBossColor : enemyColor);

    auto bar = make<Image>(config.dirUI.common + "blood_bg.png");
    bar->setSize(barWidth + 6, barHeight + 6);
    bar->setPosition(0, 112);
    // Without a known maximum the bar is empty, which also avoids a division by zero.
    const double share = boss.maxLife > 0 ? static_cast<double>(object.life) / static_cast<double>(boss.maxLife) : 0;
    auto fill = make<Image>(config.dirUI.common + (object.isEliteBoss() ? "blood_elite.png" : "blood_boss.png"));
    fill->setAnchor(0, 0);
    fill->setPosition(3, 3);
    // Rounding up leaves a sliver for a boss that is barely alive: 1 life of 1000 gives 0.125 and
    // is drawn 1 wide. The clamp keeps life above the maximum from running out of the frame, which
    // is 3 wider than the fill on each side.
    fill->setSize(std::ceil(barWidth * std::clamp(share, 0.0, 1.0)), barHeight);
    bar->addChild(fill);
    view.signs->addChild(bar);
}

}  // namespace

// Uses the peaceful picture even in a war. The path has to match the one that addPicture puts
// together for drawCity.
std::string cityPicture(int castleLevel)
{
    return config.dirUI.map + "home_icon" + std::to_string(cityLook(castleLevel)) + ".png";
}

ObjectView makeObjectView(const MapObject* object, const ArmyInfo* army)
{
    ObjectView view{make<Node>(), make<Node>()};
    // A tile without an object is drawn as a camp, for the caller then has just an army standing
    // there. The army changes the look of a pool only; cities and bosses ignore it.
    if (!object) addPicture(*view.body, "camp");
    else if (object->type == MapObject::CITY) drawCity(*object, view);
    else if (object->type == MapObject::POOL) drawPool(*object, army, view);
    else drawBoss(*object, view);
    return view;
}

Ref<Node> makeObjectExamples()
{
    // Added to the server's time, it makes each example city burn when it is built, so that the
    // fire pictures are among those painted.
    constexpr std::int64_t burns = 60;
    auto examples = make<Node>();
    // Hides the helper `add` of the same name for the rest of this function.
    const auto add = [&](const MapObject& object) {
        const ObjectView view = makeObjectView(&object, nullptr);
        examples->addChild(view.body);
        examples->addChild(view.signs);
    };
    addPicture(*examples, "camp");
    // One city for each castle level, shielded and burning, though several levels may share one of
    // the five pictures.
    for (const MainRow& row : game.data.main)
        add({.type = MapObject::CITY, .proCD = true, .level = row.level, .defeated = player.getServerTime() + burns});
    for (const ResourcesRow& row : game.data.resources) add({.type = MapObject::POOL, .sid = row.sid});
    for (const BossRow& row : game.data.boss) add({.type = MapObject::BOSS, .sid = row.sid});
    return examples;
}
