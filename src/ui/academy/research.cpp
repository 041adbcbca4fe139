/*
 * Runs the page that takes one research to its next level. fill reads the next row and the state,
 * and from them draws queue, needs, rewards and price; heartbeat calls it again when either has
 * changed. Starting and finishing at once both send the sid of the next level to the server, and a
 * good reply ends in begun, which shows a message and closes the screens. showResearch draws the
 * head and is shared with the small pop-up.
 */
#include "ui/academy/research.h"

#include "dataMgr/researchMgr.h"
#include "game.h"
#include "obj/buildingKind.h"
#include "obj/cdBox.h"
#include "player.h"
#include "playerData/helper.h"
#include "ui/academy/techInfo.h"
#include "vq/datetime.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"
#include "vq/text.h"

#include <fmt/format.h>

using namespace engine;
using vq::lang::getStrByID;

namespace {

constexpr int channel = 8, typeNames = 9100, highestReached = 9106;

int captionOf(std::int64_t id)                      // one a research, the three types in a row
{
    // Each offset is a text number minus an id: 112 gives 43001 - 110 + 112 = 43003, and 213 gives
    // 43025 - 210 + 213 = 43028.
    const int combat = 43001 - 110, traps = 43025 - 210, economy = 43040 - 310;
    return static_cast<int>(id) + (id < 200 ? combat : id < 300 ? traps : economy);
}

std::string bonus(int langID, std::int64_t value)
{
    // Values are kept in hundredths, and {:g} drops trailing zeros: 250 shows as 2.5 and 300 as 3.
    return vq::format(getStrByID(langID), fmt::format("{:g}", static_cast<double>(value) / 100));
}

}  // namespace

void showResearch(Node& head, std::int64_t id)
{
    constexpr int now = 9104, nextLevel = 9105;
    const ResearchRow* current = player.researchMgr->getResearchCurLvInfo(id);
    const ResearchRow* next = player.researchMgr->getResearchNextLvInfo(id);
    if (!current) return;
    const int level = player.researchMgr->getResearchLv(id), highest = player.researchMgr->getResearchMaxLv(id);
    head.get<Label>("Label_name").setText(current->name);
    head.get<Label>("Label_desc").setText(current->desc);
    head.get<Image>("Image_research").setImage(config.dirUI.research + std::to_string(id) + ".png");
    head.get<ProgressBar>("ProgressBar_lv").setShare(level, highest);
    head.get<Label>("Label_lv").setText(fmt::format("{}/{}", level, highest));
    const bool grows = current->update == 1;
    // At level 0 current can still be a row, but its value isn't earned yet, so the bonus shows as
    // 0.
    head.get<Label>("Label_now").setText(grows ? bonus(now, level > 0 ? current->value1 : 0) : "");
    head.get<Label>("Label_next").setText(!grows ? "" : next ? bonus(nextLevel, next->value1) : getStrByID(highestReached));
}

UI_research::UI_research(int type, std::int64_t researchId) : id(researchId)
{
    openStep("research.json", getStrByID(typeNames + type), {});
    label("Label_caption").setText(getStrByID(captionOf(id)));
    widget<Button>("ImageView_upgrade").setCaption(getStrByID(2702));
    widget<Button>("ImageView_now").setCaption(getStrByID(2701));
    fill();
}

UI_research::State UI_research::state() const
{
    // Asked first, so being on its way wins over whatever the queue says.
    if (player.researchMgr->isOnItsWay(id)) return ON_ITS_WAY;
    const CdInfo& running = player.cdBox->getCDInfo(CDTYPE::RESEARCH);
    return running.cd > 0 && next && running.sid == next->sid ? RUNNING : OPEN;
}

void UI_research::fill()
{
    next = player.researchMgr->getResearchNextLvInfo(id);
    // state compares the running sid with next, so next must be set before it.
    shown = state();
    setQueue(shown == RUNNING ? Queue{CDTYPE::RESEARCH, 2709, 2706, 2710} : Queue{CDTYPE::RESEARCH, 2705, 2706, 2707});
    showButtons(next && shown != ON_ITS_WAY);
    showResearch(*root, id);
    showTimes();
    clearRows();
    // Needs, rewards, link and price are all left out in this state.
    if (shown == ON_ITS_WAY) return addReward(getStrByID(2711), "right.png");
    addTitle(getStrByID(2703));
    if (next) {
        addQueue();
        addNeeds({{Need::BUILDING, buildingKind::academy, next->buildLv}}, getStrByID(2059));
        addNeeds(researchNeeds(next->mustSid));
        addNeeds(resourceNeeds(next->costs));
        addTitle(getStrByID(2704));
        addReward(vq::format(getStrByID(2031), next->addExp), "icon_exp.png");
        addReward(vq::format(getStrByID(2032), next->point), "attack_icon.png");
    } else {
        addReward(getStrByID(highestReached), "right.png");
    }
    addLink(getStrByID(2033), [this] { addModalUI(make<UI_techInfo>(id)); });
    if (!next) return;
    // The free time is taken off the real time, but not below 0: 300 real and 420 free give -120,
    // so 0 is priced.
    const std::int64_t time = player.helper->getResearchRealCD(next->cd) - player.helper->getFreeCD();
    setPrice({.costs = next->costs, .time = std::max<std::int64_t>(time, 0)});
}

void UI_research::showTimes()
{
    const std::int64_t free = player.helper->getFreeCD();
    widget("Panel_times").setVisible(next != nullptr);
    if (next) label("Label_baseTime").setText(vq::datetime::strTime(next->cd));
    widget("Panel_free").setVisible(free > 0);
    label("Label_freeTime").setText("-" + vq::datetime::strTime(free));
}

// The running research may be this one: its time ends and its level is learned while the page is open.
void UI_research::heartbeat(double dt)
{
    StepScreen::heartbeat(dt);
    // The next row is compared first: if it has changed, fill runs without asking state, which
    // would judge by the old row.
    if (player.researchMgr->getResearchNextLvInfo(id) != next || state() != shown) fill();
}

// The level itself is learned when the server says so.
void UI_research::start()
{
    constexpr int overTime = 1;
    // next must be set here, and fill asks for the buttons only when it is. The sid is captured by
    // value, because fill may replace next before the reply comes.
    operate(&widget("ImageView_upgrade"), channel, overTime, {{"sid", next->sid}},
            [this, sid = next->sid](const Record& reply) {
                player.cdBox->start(CDTYPE::RESEARCH, vq::num(reply, "cd"), {.sid = sid});
                spend();
                begun();
            },
            [this](const Record&) { closeAll(); });
}

void UI_research::finishNow()
{
    constexpr int atOnce = 2;
    // Unlike in start, a good reply here starts no queue and calls no spend.
    operate(&widget("ImageView_now"), channel, atOnce, {{"sid", next->sid}}, [this](const Record&) { begun(); },
            [this](const Record&) { closeAll(); });
}

void UI_research::begun()
{
    constexpr int researched = 7002;
    // Without a next level the message is dropped, but the screens still close.
    if (next) vq::showMsg(researched, fmt::format("{} LV:{} ", next->name, next->level));
    closeAll();
}
