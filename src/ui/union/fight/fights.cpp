/*
 * Turns small and great fights into one form and fills the panels that show them. A Fight copies
 * what the panels need from the record and its kind, so fillFight and showFightTime needn't know
 * which sort it is. The grades of small fights are apart from this: showGrades wires the pictures,
 * and a tap runs chooseGrade, which swaps pictures and rewrites the reward through fightReward.
 */
#include "ui/union/fight/fights.h"

#include "game.h"
#include "obj/alliance/alliance.h"
#include "player.h"
#include "ui/common/countdown.h"
#include "vq/common.h"
#include "vq/lang.h"
#include "vq/text.h"
#include "vq/uiHelper.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

struct Grade {
    const char *chosen, *plain;
    // Points to the column of the kind's row that holds this grade's reward, so one line of code
    // can read all three.
    std::vector<std::int64_t> SmallFightRow::* reward;
    int title;
};
// The order is that of Image_grade1 to Image_grade3 and of the entries in a kind's grade list.
constexpr Grade grades[] = {{"fight_14.png", "fight_15.png", &SmallFightRow::normal, 5034},
                            {"fight_12.png", "fight_13.png", &SmallFightRow::hard, 5145},
                            {"fight_2.png", "fight_11.png", &SmallFightRow::elite, 5146}};

void chooseGrade(Node& panel, const SmallFightRow& kind, std::size_t chosen, bool inList)
{
    // All three pictures are set, which also takes the mark off the grade chosen before: with
    // chosen 1, Image_grade2 gets fight_12.png and the others their plain ones.
    for (std::size_t i = 0; i < std::size(grades); ++i)
        panel.get<Image>("Image_grade" + std::to_string(i + 1)).setImage(config.dirUI.common + (i == chosen ? grades[i].chosen : grades[i].plain));
    const int title = inList ? grades[chosen].title : grades[0].title;
    panel.get<Label>("Label_reward").setText(fightReward(kind.*grades[chosen].reward, title, inList));
}

}  // namespace

// Needs a record with info and a kind with at least one grade. The last grade's power fills the
// bar: grades of 100, 200 and 300 make 300 the full power.
Fight::Fight(const SmallFight& fight)
    : name(fight.info->name), members(fight.members), places(fight.info->num), power(fight.power), fullPower(fight.info->grade.back()),
      end(fight.endTime), seconds(fight.info->time), running(fight.state == SmallFight::STARTED)
{
}

// Needs info too. A great fight has no gathering phase here and counts as running from the start.
Fight::Fight(const BigFight& fight)
    : name(fight.info->name), members(fight.members), places(fight.info->num), power(fight.power), fullPower(fight.info->power),
      end(fight.endTime), seconds(fight.info->time), running(true)
{
}

void fillFight(Node& panel, const Fight& fight)
{
    // The first member is the founder; if the list is empty or the alliance doesn't know the id,
    // the name stays blank.
    const Member* founder = fight.members.empty() ? nullptr : player.getAlliance()->getMemberByID(fight.members.front());
    panel.get<Label>("Label_name").setText(vq::format(getStrByID(5038), fight.name));
    panel.get<Label>("Label_founder").setText(vq::format(getStrByID(5036), founder ? founder->name : std::string()));
    panel.get<Label>("Label_members").setText(vq::format(getStrByID(5037), fight.members.size(), fight.places));
    panel.get<ProgressBar>("Bar_power").setShare(fight.power, fight.fullPower);
    panel.get<Image>("Image_state").setImage(config.dirUI.common + (fight.running ? "fight_1.png" : "fight_6.png"));
    panel.get("Label_gathering").setVisible(!fight.running);
    panel.get("Panel_time").setVisible(fight.running);
    showFightTime(panel, fight);
}

void showFightTime(Node& panel, const Fight& fight)
{
    const std::int64_t left = fight.end - player.getServerTime();
    // Once the end has passed the panel is left as it is, so no negative time is shown.
    if (fight.running && left >= 0) showTimeLeft(panel.get("Panel_time"), left, fight.seconds);
}

// The place in the list tells the resource: entry i belongs to sid i + 1. Amounts of {500, 0, 40}
// thus name resources 1 and 3.
std::string fightReward(const std::vector<std::int64_t>& amounts, int text, bool shortened)
{
    std::string line;
    for (std::size_t i = 0; i < amounts.size(); ++i) {
        // A zero amount gives a null row just as an unknown resource does, so one test skips both.
        const ResInfoRow* resource = amounts[i] != 0 ? game.data.resInfo.bySid(static_cast<std::int64_t>(i) + 1) : nullptr;
        if (!resource) continue;
        if (!line.empty()) line += "  ";
        line += resource->name + " " + (shortened ? vq::common::changeNumUnit(static_cast<double>(amounts[i])) : std::to_string(amounts[i]));
    }
    return vq::format(getStrByID(text), line);
}

void showGrades(Node& panel, const SmallFightRow& kind, bool inList)
{
    // A kind with fewer than three grades wires just that many. The handlers refer to panel and
    // kind, so both must outlive them.
    for (std::size_t i = 0; i < std::size(grades) && i < kind.grade.size(); ++i) {
        const std::string number = std::to_string(i + 1);
        panel.get<Label>("Label_grade" + number).setText(kind.grade[i]);
        panel.get("Image_grade" + number).onTouch([&panel, &kind, i, inList](const Touch& touch) {
            vq::uiHelper::btnImgTouched(touch);
            if (touch.ended()) chooseGrade(panel, kind, i, inList);
        });
    }
    chooseGrade(panel, kind, 0, inList);
}
