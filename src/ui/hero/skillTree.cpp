/*
 * Draws the talent tree and the window of a single talent. Both read levels and points from
 * player.hero and redraw on its messages, so neither keeps a state of its own to bring up to date.
 * Learning and resetting send an order first and change the hero's skill list only in the reply.
 */
#include "ui/hero/skillTree.h"

#include "dataMgr/hero.h"
#include "game.h"
#include "player.h"
#include "playerData/orderSettled.h"
#include "playerData/talents.h"
#include "ui/common/buyAndUseItem.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr int resetScroll = 20201;
constexpr int belowBothRoots = 1003;
}

UI_skillTree::UI_skillTree()
{
    openPage("skillTree.json", getStrByID(2601));
    // Only possible after openPage, because the list lives in the page's layout.
    tree.emplace(list("ListView_tree"), "talents.json");
    onTap("Button_reset", [this] {
        // The Ref keeps this page in being until the purchase window has called back with the
        // price.
        addModalUI(make<UI_buyAndUseItem>(resetScroll, 1, [this, alive = Ref<UI>(this)](std::int64_t price, const Record&) {
            reset(price);
        }));
    });
    listen<MSG::SKILL_CHANGED>([this] { refresh(); });
    listen<MSG::HERO_INFO_CHANGE>([this] { refresh(); });
    listen<MSG::LV_CHANGED>([this] { refresh(); });
    refresh();
}

void UI_skillTree::refresh()
{
    const Hero& hero = *player.hero;
    label("Label_points").setText(vq::format(getStrByID(2503), hero.getSkillPoint()));
    for (const SkillRow& talent : game.data.skill) {
        Node* place = tree->show({.id = talent.sid,
                                  .name = talent.name,
                                  .picture = config.dirUI.skill + std::to_string(talent.sid) + ".png",
                                  .level = hero.getSkillLv(talent.sid),
                                  .highest = talent.maxLv,
                                  .locked = !talentOpen(talent, hero.getSkillList())});
        // A talent for which the tree has no place gives null and gets no tap. Refreshing sets the
        // tap anew each time.
        if (place) onTap(*place, [this, &talent] { addModalUI(make<UI_allotSkillPoint>(talent)); });
    }
    // Both roots lead to the same talents: lit is the way that was gone.
    const SkillRow* below = game.data.skill.bySid(belowBothRoots);
    // A root is lit when it has a level of its own and talent 1003 is open. With 1001 learned and
    // 1002 at 0, only the "1001_" way lights up.
    for (const int root : {1001, 1002})
        tree->light(std::to_string(root) + "_", below && talentOpen(*below, hero.getSkillList()) && hero.getSkillLv(root) > 0);
}

void UI_skillTree::reset(std::int64_t price)
{
    // The price goes along in the order and is handed to paidWithItem with the scroll's id once
    // the reply is there.
    operate(nullptr, 9, 2, {{"sid", 0}, {"num", 0}, {"gold", price}}, [price](const Record&) {
        constexpr int forgotten = 2002;
        player.hero->setSkillList({});
        paidWithItem(resetScroll, price);
        vq::showMsg(forgotten);
    });
}

// --- one talent

UI_allotSkillPoint::UI_allotSkillPoint(const SkillRow& talent_) : talent(&talent_)
{
    openPopup("skillInfo.json", talent->name);
    widget<Image>("Image_skill").setImage(config.dirUI.skill + std::to_string(talent->sid) + ".png");
    label("Label_note").setText(talent->note);
    onTap("Button_learn", [this] { learn(); });
    listen<MSG::SKILL_CHANGED>([this] { refreshInfo(); });
    listen<MSG::HERO_INFO_CHANGE>([this] { refreshInfo(); });
    refreshInfo();
    moveIn(1, 0.2);
}

void UI_allotSkillPoint::refreshInfo()
{
    const int level = player.hero->getSkillLv(talent->sid);
    const bool open = talentOpen(*talent, player.hero->getSkillList()), highest = level >= talent->maxLv;
    // The table counts from level 1 and holds hundredths: at level 3 an entry of 250 in value1[2]
    // gives 2.5. Level 0 and levels past the table's end give 0 instead of reading outside it.
    const auto gain = [&](int text, int at) {
        const bool known = at >= 1 && at <= std::ssize(talent->value1);
        const double value = known ? static_cast<double>(talent->value1[static_cast<std::size_t>(at - 1)]) / 100 : 0;
        return vq::format(getStrByID(text), value);
    };
    label("Label_level").setText(vq::format("%d/%d", level, talent->maxLv));
    widget<ProgressBar>("Bar_level").setShare(level, talent->maxLv);
    label("Label_now").setText(gain(9201, level));
    // At the highest level there is no next gain, so a fixed text takes its place.
    label("Label_next").setText(highest ? getStrByID(9106) : gain(9202, level + 1));
    widget("Image_lock").setVisible(!open);
    label("Label_needed").setText(open ? "" : getStrByID(2605) + "\n" + requirement());
    // Needs an open talent, a level still to gain and at least one free point.
    setEnabled("Button_learn", open && !highest && player.hero->getSkillPoint() > 0);
}

// Joins the talents that lead here, each with the level it needs, by the text for an alternative.
// The two lists are read in parallel up to the shorter one; unknown talents are left out.
std::string UI_allotSkillPoint::requirement() const
{
    constexpr int atLevel = 122800, alternative = 122801;
    std::string text;
    for (std::size_t i = 0; i < std::min(talent->lastSid.size(), talent->lastLv.size()); ++i)
        if (const SkillRow* before = game.data.skill.bySid(talent->lastSid[i]))
            text += (text.empty() ? "" : getStrByID(alternative)) + vq::format(getStrByID(atLevel), before->name, talent->lastLv[i]);
    return text;
}

void UI_allotSkillPoint::learn()
{
    // Fixed before sending. From level 2 the reply writes 3, even if 3 has already arrived; adding
    // 1 in the reply would then make it 4.
    const int level = player.hero->getSkillLv(talent->sid) + 1;         // the reply's heart may have told it already
    operate(&widget("Button_learn"), 9, 1, {{"sid", talent->sid}, {"num", 1}}, [this, level](const Record&) {
        // Works on a copy and hands it back through setSkillList, the same way that reset takes.
        auto learned = player.hero->getSkillList();
        learned[talent->sid] = level;
        player.hero->setSkillList(std::move(learned));
    });
}
