/*
 * Puts a building site together from a scaffold and animated workers, chosen by the kind of
 * building. A worker runs two endless actions side by side: one moves him between three places,
 * the other times his blows to his animation. A blow adds short animations to the site, which
 * remove themselves. Everything hangs on the one node that is returned.
 */
#include "scene/city/buildSite.h"

#include "config.h"
#include "obj/buildingKind.h"
#include "vq/sequenceAniHelper.h"

#include <array>

using namespace engine;
using namespace vq::sequenceAniHelper;

namespace {

constexpr double frame = 1.0 / 14;
constexpr double shift = 10;                    // seconds that a worker stays at one place

struct Worker {
    const char* animation;
    int frames;
    std::array<Vec, 3> places;
    // Their sum must equal frames * frame, or the blows drift away from the picture.
    double before, after;                       // of the blow in the worker's movement; together one run of it
    Vec blow;                                   // from the worker
    // Measured in the site, not from the worker: wherever he stands, the dust falls in the same
    // column.
    double dustX = 0;                           // where the dust falls; 0: none
    double dustScale = 1, dustRotation = 0;
};

void strike(Node& site, const Worker& worker, Vec from)
{
    const Vec place = from + worker.blow;
    const auto add = [&site](const char* name, int frames, Vec at, int z) {
        Ref<Image> puff = createAnimSprite("builder", name, frames, 0.1, ONCE_AND_GO);
        puff->setPosition(at);
        site.addChild(puff, z);
        return puff;
    };
    add("hit", 3, place, worker.dustX != 0 ? 2 : 1);
    if (worker.dustX == 0) return;
    // Worker and place are copied, as the dust comes after this call has ended.
    site.after(0.3, [add, worker, place] {
        Ref<Image> dust = add("hit1", 7, {worker.dustX, place.y}, 3);
        dust->setScale(worker.dustScale);
        dust->setRotation(worker.dustRotation);
    });
}

void addWorker(Node& site, const Worker& worker, int z)
{
    Ref<Image> man = createAnimSprite("builder", worker.animation, worker.frames, frame);
    // A plain pointer, because a Ref inside the man's own action would keep him alive through
    // himself.
    Node* node = man.get();
    const auto& places = worker.places;
    man->run(action::forever(action::sequence({action::place(places[0]), action::delay(shift), action::place(places[1]),
                                               action::delay(shift), action::place(places[2]), action::delay(shift)})));
    // The position is read at the moment of the blow, so the hit follows him to his next place.
    man->run(action::forever(action::sequence({action::delay(worker.before),
                                               action::call([&site, worker, node] { strike(site, worker, node->position()); }),
                                               action::delay(worker.after)})));
    site.addChild(man, z);
}

void addScaffold(Node& site, const char* picture)
{
    auto scaffold = make<Image>(config.dirUI.building + picture);
    scaffold->setAnchor(0, 0);
    site.addChild(scaffold, 1);
}

}  // namespace

Ref<Node> makeBuildSite(std::int64_t kind)
{
    auto site = make<Node>();
    // 0.5 seconds are 7 frames of 1/14; with the 5 after the blow that makes the 12 frames of both
    // wall animations.
    const double before = 0.5, after = 5 * frame;
    if (kind == buildingKind::wall) {
        // 8 + 3 frames match the 11 of this animation. Without a dustX there is a hit but no dust.
        addWorker(*site, {"ground", 11, {{{-1450, -880}, {-1410, -865}, {-1370, -850}}}, 8 * frame, 3 * frame, {-20, 30}}, 2);
    } else if (kind == buildingKind::mainBuilding || kind == buildingKind::watchtower) {
        addScaffold(*site, "upgrade2.png");
        addWorker(*site, {"wall_en", 12, {{{330, 160}, {390, 170}, {440, 130}}}, before, after, {50, 40}, 390, 1.3}, 4);
        addWorker(*site, {"wall_wn", 12, {{{590, 80}, {620, 140}, {680, 150}}}, before, after, {-30, 50}, 620, 1.3, -50}, 4);
    } else {
        addScaffold(*site, "upgrade1.png");
        addWorker(*site, {"wall_en", 12, {{{100, 80}, {160, 110}, {190, 50}}}, before, after, {50, 40}, 160}, 4);
        addWorker(*site, {"wall_wn", 12, {{{320, 50}, {350, 110}, {410, 80}}}, before, after, {-30, 50}, 350, 1, -50}, 4);
    }
    return site;
}
