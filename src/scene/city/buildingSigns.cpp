// The signs on a plot's picture: level, upgrade flag, alliance help, builders, work that goes on inside, events.
#include "scene/city/buildingView.h"

#include "config.h"
#include "dataMgr/hero.h"
#include "dataMgr/soldierManager.h"
#include "game.h"
#include "obj/alliance/alliance.h"
#include "obj/buildingKind.h"
#include "obj/cdBox.h"
#include "player.h"
#include "playerData/prisonMgr.h"
#include "scene/city/buildSite.h"
#include "scene/city/eventTip.h"
#include "scene/city/showtype.h"
#include "scene/cityMap.h"
#include "ui/common/need.h"
#include "vq/sequenceAniHelper.h"
#include "vq/tables/cityRows.h"
#include "vq/uiHelper.h"

using namespace engine;
using namespace vq::sequenceAniHelper;

namespace {

// The construction countdown that runs belongs to this plot.
bool underConstruction(const BuildingRecord& build)
{
    // The city is asked for one construction countdown, so `bType` and `bsid` together tell whose
    // it is. A `cd` of 0 counts as none.
    const CdInfo& cd = player.cdBox->getCDInfo(CDTYPE::BUILD);
    return cd.cd != 0 && cd.btype == build.bType && cd.bsid == build.bsid;
}

// The name also serves as identity: showWorkingAnim compares it to see whether the animation has
// to change. An empty one means that nothing is to be drawn.
struct Work {
    std::string name;
    int frames = 0;
    double seconds = 0;                 // a frame
    bool plain = false;                 // drawn as it is, not as light
    Vec place{};                        // from the middle of the plot's ground
    double scale = 2;
};

// What goes on in a building right now; nothing: no name.
Work workIn(const BuildingRecord& build)
{
    const CdBox& cds = *player.cdBox;
    switch (build.sid) {
    case buildingKind::hospital:
        // Healing goes before the hint, as wounded soldiers may still wait while others are
        // treated.
        if (cds.running(CDTYPE::REMEDY)) return {"hospital_working", 28, 1.0 / 15, false, {0, 60}};
        if (player.soldierManager->getHurtArmy().getSoldierTotalNumber() > 0) return {"hospital_hint", 26, 1.0 / 15, false, {10, 90}};
        break;
    case buildingKind::academy:
        if (cds.running(CDTYPE::RESEARCH)) return {"academy_working", 12, 1.0 / 12, false, {0, 130}};
        break;
    case buildingKind::smithy:
        if (cds.running(CDTYPE::EQUIP)) return {"smithy_working1", 12, 1.0 / 15, true, {70, -10}};
        break;
    case buildingKind::prison:
        // Both conditions can hold at once; the countdown then hides the animation for mere
        // prisoners.
        if (prisonMgr.getKillCD().ends.running()) return {"prison_working", 27, 1.0 / 12, true, {20, -20}};
        if (!prisonMgr.getHeros().empty()) return {"prison_working1", 17, 0.1, true, {20, -20}};
        break;
    case buildingKind::cemetery:
        if (player.hero->getBaseInfo().state == Hero::SLAIN) return {"cemetery_working", 23, 1.0 / 12, true, {0, 40}};
        break;
    case buildingKind::wall:
        if (cds.running(CDTYPE::TRAP)) return {"gate_working", 8, 1.0 / 11, true, {95, -40}, 1};
        break;
    default: break;
    }
    return {};
}

// A recruit of the trained kind drills before the barracks.
Ref<Node> drillingSoldier(int type)
{
    // In the order of the soldier types, which start at 1: type 2 is the archer. Other types give
    // no soldier.
    static constexpr const char* kinds[] = {"infantry", "archer", "cavalry", "stoneThrower"};
    if (type < 1 || type > 4) return nullptr;
    Ref<Node> soldier = createArmyAnim(kinds[type - 1], "walk", "WS", {.loop = true});
    if (soldier) {
        // The way back is made in no time while he is invisible. Both moves cancel out, so he
        // doesn't wander off however long the loop runs; one round takes 3 seconds.
        soldier->run(action::forever(action::sequence({action::moveBy(2, {-30, -30}), action::fadeOut(0.5),
                                                       action::moveBy(0, {30, 30}), action::fadeIn(0.5)})));
    }
    return soldier;
}

}  // namespace

// Turns an offset from the middle of the plot's ground into a place on the picture, whose origin
// is the plot's corner. With the centre at {1000, 500} and the corner at {900, 450}, (0, 90)
// becomes {100, 140}. The wall's layer doesn't lie at its plot's corner, so its offsets count from
// a fixed point at the gate.
Vec BuildingView::onPicture(double x, double y) const
{
    constexpr Vec gate{-1630, -890};
    if (isShowtype(showtype::wall)) return gate + Vec{x, y};
    return plotPlace.centre - plotPlace.corner + Vec{x, y};
}

// Level plate and flag stand before the building, at the lower corner of its ground.
Vec BuildingView::signPlace() const
{
    if (isShowtype(showtype::wall)) return onPicture(0, 0);
    if (isShowtype(showtype::courtyard)) return onPicture(-120, -8);   // the watchtower hides its lower corner
    // On a ground 200 high this is 86 below the middle: half the height, less 14.
    return onPicture(0, -plotPlace.size.height / 2 + 14);
}

void BuildingView::setAnimationRole()
{
    // Position and delay are read as pairs further down, so a row with a shorter list gets no
    // figure, just like one marked "-1".
    if (!bInfo || bInfo->animation == "-1" || bInfo->animationPos.size() < 2 || bInfo->animationDelay.size() < 2) return;
    // This animation has numbered variants, and one is drawn anew at each redraw.
    const std::string name = bInfo->animation + (bInfo->animation == "notian" ? std::to_string(game.random(1, 2)) : "");
    // The table holds milliseconds, the animation takes seconds: 80 becomes 0.08.
    Ref<Image> role = createProduceAnim(name, bInfo->animationFn, bInfo->animationFt / 1000.0,
                                        static_cast<int>(bInfo->animationDelay[0]), static_cast<int>(bInfo->animationDelay[1]));
    role->setPosition(static_cast<double>(bInfo->animationPos[0]), static_cast<double>(bInfo->animationPos[1]));
    ccNode->addChild(role);
}

void BuildingView::setLvInfo()
{
    // A building that can't rise above level 1 needs neither plate nor flag.
    if (!bInfo || bInfo->maxLv <= 1) return;
    const std::string& folder = config.dirUI.building;
    auto plate = make<Image>(folder + "lvPlate.png");
    plate->setPosition(signPlace());
    auto number = make<Image>(folder + "lv" + std::to_string(build.lv) + ".png");
    number->setPosition(plate->size().width / 2, plate->size().height / 2);
    plate->addChild(number);
    signs->addChild(plate);
    // At the highest level uplvIcon stays null, and checkUpIcon then has nothing to do.
    if (build.lv >= bInfo->maxLv) return;
    uplvIcon = make<Image>(folder + "upFlag.png");
    uplvIcon->setPosition(signPlace() + Vec{50, 8});
    signs->addChild(uplvIcon);
}

void BuildingView::checkUpIcon()
{
    if (!uplvIcon) return;
    // `upInfo` has to be tested first, since the needs are read through it. A construction
    // anywhere in the city hides the flag, and a next level without needs passes, as all_of is
    // true for an empty list.
    uplvIcon->setVisible(upInfo && !player.cdBox->running(CDTYPE::BUILD) &&
                         std::ranges::all_of(buildingNeeds(upInfo->mustBuildSid, upInfo->mustBuildLv), &Need::met));
}

// --- alliance help

void BuildingView::setHelpInfo()
{
    if (!built()) return;
    // Collected afresh as bits: 1 for construction, 2 for research, 3 for both. requestHelp goes
    // by them, and onClicked asks for help instead of opening the menu while one is set.
    helpable = 0;
    if (underConstruction(build) && player.cdBox->canHelp(CDTYPE::BUILD)) helpable |= 1;
    if (isShowtype(showtype::academy) && player.cdBox->running(CDTYPE::RESEARCH) && player.cdBox->canHelp(CDTYPE::RESEARCH)) {
        helpable |= 2;
    }
    // The icon is made at the first need and afterwards just shown or hidden, until a redraw
    // clears the signs.
    if (!helpIcon && helpable != 0) {
        helpIcon = make<Image>(config.dirUI.common + "fight_18.png");
        helpIcon->setScale(1.5);
        helpIcon->setPosition(isShowtype(showtype::wall) ? onPicture(0, 150) : onPicture(0, 90));
        helpIcon->setName("helpIcon");
        helpIcon->onTouch([this](const Touch& touch) {
            vq::uiHelper::btnImgTouched(touch);
            if (touch.ended()) requestHelp();
        });
        signs->addChild(helpIcon, 1);
    }
    if (helpIcon) helpIcon->setVisible(helpable != 0);
}

// Sends one request for each set bit that isn't already waiting for an answer. `helpAsked` holds
// the kinds under way; success and refusal both take their kind out again.
void BuildingView::requestHelp()
{
    static constexpr std::pair<int, int> kinds[] = {{1, CDTYPE::BUILD}, {2, CDTYPE::RESEARCH}};
    // The answers may come after the view has left the city; the callbacks' copies of this Ref
    // keep it alive until then.
    const Ref<BuildingView> self(this);
    for (const auto& [bit, kind] : kinds) {
        // insert reports false for a kind that is still waiting, so a second tap doesn't send it
        // twice.
        if (!(helpable & bit) || !helpAsked.insert(kind).second) continue;
        // With two requests the icon waits for both answers: a refused one can be asked again.
        const auto answered = [self](int cdType) {
            self->helpAsked.erase(cdType);
            if (self->helpAsked.empty()) self->setHelpInfo();
        };
        Alliance::requestHelp(
            kind,
            [answered](int cdType) {
                // Has to come before `answered`, which may call setHelpInfo and so ask canHelp
                // again.
                player.cdBox->help(cdType);
                answered(cdType);
            },
            [answered, cdType = kind] { answered(cdType); });
    }
    if (city) city->onRestoreCamera(false);
}

// --- builders and work

void BuildingView::setWorkers()
{
    // Compares what should be there with what is there. Repeated calls leave a running site alone,
    // so the workers don't start over at every countdown message.
    const bool busy = underConstruction(build);
    if (busy == static_cast<bool>(workers)) return;
    if (!busy) {
        workers->removeFromParent();
        workers = nullptr;
        return;
    }
    workers = makeBuildSite(build.sid);
    ccNode->addChild(workers, 5);
}

// Brings builders and inner work in line with the present state. It may be called at any time:
// listenToCity ties it to the messages, and redraw calls it for the new picture.
void BuildingView::showWorkingAnim()
{
    if (!built()) return;
    setWorkers();
    const bool drill = build.sid == buildingKind::barracks && player.cdBox->running(CDTYPE::BRANCH);
    // 0 stands for no recruit; the barracks have no entry in workIn, so the wanted name is then
    // empty.
    const int recruit = drill ? player.cdBox->getCDInfo(CDTYPE::BRANCH).type : 0;
    const Work work = workIn(build);
    // Recruits of type 2 give "soldier2", so a change of the trained kind also changes the
    // animation.
    const std::string wanted = recruit ? "soldier" + std::to_string(recruit) : work.name;
    if (wanted == workingName) return;                          // it goes on undisturbed
    // Noted before anything is drawn: a type without a soldier isn't tried again at the next
    // message.
    workingName = wanted;
    if (working) working->removeFromParent();
    working = nullptr;
    if (wanted.empty()) return;
    if (recruit) {
        working = drillingSoldier(recruit);
        if (!working) return;
        working->setPosition(onPicture(70, -8));
    } else {
        working = createBuildingAnim(work.name, work.frames, work.seconds, work.plain);
        working->setScale(work.scale);
        working->setPosition(onPicture(work.place.x, work.place.y));
        if (build.sid == buildingKind::smithy) {                                // the smith himself, at his anvil beside the fire
            Ref<Image> smith = createBuildingAnim("smithy_working2", 15, 1.0 / 15, true);
            smith->setScale(0.65);
            // Counted from the corner of the fire's picture, as he is its child and goes when it
            // is removed.
            smith->setPosition(working->size().width / 2 - 56, working->size().height / 2 + 8);
            working->addChild(smith);
        }
    }
    ccNode->addChild(working, 4);
}

// Plays once over the building, scaled to its size. The stars hang on ccNode, which redraw
// replaces, so this has to be called after redraw.
void BuildingView::starEffect()
{
    struct Effect {
        const char* name;
        double scaleX, scaleY;
    } effect{"building_upgrade", 2, 1.6};
    if (isShowtype(showtype::wall)) effect = {"gate_upgrade", 2, 2};
    else if (isShowtype(showtype::watchtower)) effect = {"tower_upgrade", 2, 2};
    else if (isShowtype(showtype::mainBuilding)) effect = {"building_upgrade", 3, 3};
    else if (isShowtype(showtype::courtyard)) effect = {"building_upgrade", 0.9, 1.4};
    Ref<Image> stars = createAnimSprite("common", effect.name, 13, 1.0 / 15, ONCE_AND_GO);
    stars->setAdditive(true);
    stars->setScale(effect.scaleX, effect.scaleY);
    stars->setPosition(onPicture(0, 40));
    ccNode->addChild(stars, 10);
}

// --- events

void BuildingView::showActivityInfo()
{
    // redraw calls this for every built plot, so the kind is checked here.
    if (build.sid != buildingKind::activityBuilding) return;
    // Later messages announce the events on the same tip; a new one is made after redraw has
    // dropped it.
    if (!eventTip) {
        eventTip = make<EventTip>();
        eventTip->setPosition(onPicture(0, 190));
        signs->addChild(eventTip, 1);
    }
    eventTip->announce(presentEvents());
}

void BuildingView::heartbeat(double /*dt*/)
{
    if (eventTip) eventTip->refresh();
}
