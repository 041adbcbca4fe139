/*
 * Leads the player through the rows of game.data.guide, with `index` as the current place. run
 * starts a row; step checks the number it is given, finishes that row, moves on and starts the
 * next. Finishing may send a save point, after which resume goes on following a login or when the
 * heartbeat finds the player astray. Past the table's end row() is null, so run and step test it
 * before they start or finish a row. What is shown goes through `stage`, which may be null.
 */
#include "dataMgr/guide.h"

#include "dataMgr/buildingMgr.h"
#include "game.h"
#include "obj/buildingKind.h"
#include "obj/cdBox.h"
#include "player.h"
#include "vq/httpCmd.h"
#include "vq/msgCenter.h"
#include "vq/tables/systemRows.h"

#include <algorithm>
#include <utility>

namespace {

enum FinishKind { IN_PLACE = -1, BY_ITSELF = 0, BY_THE_SCREEN = 1 };    // any other: a save point
constexpr int trainingRuns = 5008;

bool bringsGift(int step)
{
    return step == 1000 || step == 8002;
}

}  // namespace

void Guide::init()
{
    // Only what is shown goes; the stage itself stays set through a logout.
    if (stage) stage->clear();
    index = 0;
    finished = giftTaken = running = false;
    saved = 0;
    lost = 0;
}

void Guide::initData(const Record& reply)
{
    if (vq::num(reply, "nAward") >= 1) finished = giftTaken = true;
    else resume(static_cast<int>(vq::num(reply, "guide")));
}

const GuideRow* Guide::row() const
{
    return index < game.data.guide.size() ? &game.data.guide[index] : nullptr;
}

std::optional<int> Guide::getCurStep() const
{
    return row() ? std::optional(row()->step) : std::nullopt;
}

std::optional<int> Guide::getLastStep() const
{
    return index > 0 && row() ? std::optional(game.data.guide[index - 1].step) : std::nullopt;
}

// Goes on after the row of that number.
void Guide::resume(int savePoint)
{
    saved = savePoint;
    index = 0;
    if (savePoint == 0) return;
    const auto& rows = game.data.guide;
    const auto found = std::ranges::find(rows, savePoint, &GuideRow::step);
    // A number that no row has leads beyond the end, which finishes the tutorial just as the last
    // row's number does.
    index = static_cast<std::size_t>(found - rows.begin()) + 1;
    if (!row()) finished = true;
}

void Guide::run()
{
    constexpr int farmBuilt = 4005, barracksBuilt = 4013, beforeTraining = 5001, trainingBegun = 5007, rowsOfTraining = 6;
    const auto skip = [this](int step, std::int64_t kind) {
        // With a farm standing, a player at a row below 4005 goes on after 4005.
        if (row() && row()->step < step && player.buildingMgr->getBuildingNumBySid(kind) > 0) resume(step);
    };
    if (finished) return;
    skip(farmBuilt, buildingKind::farm);
    skip(barracksBuilt, buildingKind::barracks);
    if (saved == beforeTraining && player.cdBox->running(CDTYPE::BRANCH)) resume(trainingBegun);
    if (getCurStep() == trainingRuns) {
        hurryTraining();
        // These rows are passed at once, whatever the server answers to hurryTraining.
        index += rowsOfTraining;
    }
    if (row()) startCurGuide();
}

void Guide::hurryTraining()
{
    constexpr int channel = 14, use = 1;
    constexpr std::int64_t item = 22006;
    if (player.cdBox->getCD(CDTYPE::BRANCH) <= 0) return;
    vq::sendOperation(channel, use, {{"sid", item}, {"gold", 0}, {"param", CDTYPE::BRANCH}}, [](const Record& reply) {
        if (vq::num(reply, "result", -1) != 0) return;
        // The item is taken from the player only after the server has accepted its use.
        player.expendItem(item, 1);
        if (vq::has(reply, "cd")) player.cdBox->setCD(CDTYPE::BRANCH, vq::num(reply, "cd"));
    });
}

int Guide::step(int current)
{
    constexpr int showsAlliances = 1002;
    if (finished || !row()) return over;
    if (current != row()->step) return 0;
    // Must come before ++index, as it reads the finish kind of the row being left.
    finishCurGuide();
    if (current == showsAlliances && stage) stage->openAlliances();
    ++index;
    if (!row()) {
        finished = true;
        running = false;
        vq::sendMsg<MSG::GUIDE_OVER>();
        return over;
    }
    // Read beforehand, because a receiver of GUIDE_STEP may itself move `index` on.
    const int next = row()->step;
    startCurGuide();
    return next;
}

std::optional<int> Guide::stepEx(std::initializer_list<int> steps)
{
    if (finished || !row()) return over;
    const int current = row()->step;
    if (std::ranges::find(steps, current) == steps.end()) return {};
    return step(current);
}

const GuideRow* Guide::getNextStep()
{
    // finishCurGuide isn't called, so a save point of the row left behind isn't sent.
    ++index;
    return row();
}

bool Guide::bind2Node(int step, GuideTarget target)
{
    return !finished && stage && getCurStep() == step && stage->aim(std::move(target));
}

void Guide::setGuideButtonTxt(const std::string& text, engine::Color color)
{
    constexpr int plainPointer = 3;
    if (stage && row() && row()->type == plainPointer) stage->setCaption(text, color);
}

void Guide::startCurGuide()
{
    // Callers must have checked that there is a row.
    const GuideRow& current = *row();
    running = true;
    lost = 0;
    if (stage) {
        if (bringsGift(current.step) && !giftTaken) stage->showGift();
        else stage->show(current);
    }
    vq::sendMsg<MSG::GUIDE_STEP>(current.step);
}

void Guide::finishCurGuide()
{
    if (stage) stage->clear();
    const int kind = row()->setpFinish;
    // Kinds -1, 0 and 1 save nothing; another value, such as 4005, is itself the save point.
    if (kind != IN_PLACE && kind != BY_ITSELF && kind != BY_THE_SCREEN) httpStep(kind);
}

void Guide::httpStep(int savePoint)
{
    constexpr int channel = 20, save = 1;
    // Set before the answer arrives, so that a recovery in between already goes on from here.
    saved = savePoint;
    const std::function<void()> unlock = stage ? stage->lock() : std::function<void()>();
    vq::sendOperation(channel, save, {{"sid", savePoint}}, [unlock](const Record&) {
        if (unlock) unlock();
    });
    game.services.settings->set("guideStep", savePoint);
    game.services.settings->flush();
}

// A page was closed, a request was refused, another scene was entered: once nothing is open that could lead on, the
// tutorial goes on as after a login.
void Guide::heartbeat(std::int64_t /*dt*/)
{
    constexpr int patience = 2;
    const bool astray = running && !finished && stage && stage->astray();
    // Counts beats in succession, not seconds: the second astray one acts, and a single beat with
    // a way on starts the count again.
    lost = astray ? lost + 1 : 0;
    if (lost < patience) return;
    // Keeps later beats from calling toCity again before run has started a row.
    running = false;
    stage->clear();
    stage->toCity([this] {
        if (finished) return;
        resume(saved);
        run();
    });
}
