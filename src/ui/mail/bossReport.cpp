/*
 * Fills the mail page of a fight against a boss from the mail's annex. The resource number tells
 * ordinary, elite and festival bosses apart and decides which rewards and headings appear, while
 * the boss's own number selects the table for name and picture. Resource, boss, remaining life and
 * rewards follow each other on the page in the order of the calls.
 */
#include "config.h"
#include "game.h"
#include "ui/mail/mailViews.h"
#include "vq/lang.h"
#include "vq/tables/armyRows.h"
#include "vq/text.h"

using vq::lang::getStrByID;

namespace {

// Positions in the annex, so a new entry in between would shift all that follow. RESOURCE is
// itself a list, of number and amount.
enum Place : std::size_t { ATTACK_ITEM, KILL_ITEM, UNION_GIFT, RESOURCE, BOSS, FULL_LIFE, LIFE, TAKEN, KINGDOM, X, Y, NAME };

struct Boss { std::string name, picture; };

// Elite bosses begin at 20000, those of festivals, which the server names, at 30000.
Boss bossOf(std::int64_t sid, const std::string& otherName)
{
    constexpr std::int64_t firstElite = 20000, firstFestival = 30000;
    // The highest range is tested first, since a festival number also passes the test for elite
    // bosses.
    if (sid >= firstFestival) {
        const HDBossRow* row = game.data.HDBoss.bySid(sid);
        return {otherName, row ? row->headPic : ""};
    }
    if (sid >= firstElite) {
        const NewBossRow* row = game.data.newBoss.bySid(sid);
        // Without a row, the name from the mail is used and the picture stays empty.
        return row ? Boss{row->name, row->headPic} : Boss{otherName, ""};
    }
    const BossRow* row = game.data.boss.bySid(sid);
    return row ? Boss{row->name, row->headPic} : Boss{otherName, ""};
}

void showRewards(MailPage& page, std::int64_t resource)
{
    const std::int64_t attackItem = vq::num(page.annex, ATTACK_ITEM), killItem = vq::num(page.annex, KILL_ITEM);
    const std::int64_t gift = vq::num(page.annex, UNION_GIFT);
    const auto show = [&page](int title, const Reward& reward) {
        page.section(getStrByID(title));
        page.reward(reward);
    };
    const bool elite = resource == 0, festival = resource < 0;
    if (!elite && !festival) page.text(getStrByID(8033));
    if (killItem != 0) show(festival ? 8026 : elite ? 8032 : 8027, rewardOf(killItem));
    // The item for the attack is shown for festival bosses only; a number of 0 means there is
    // none.
    if (festival && attackItem != 0) show(8026, rewardOf(attackItem));
    if (gift != 0) show(8028, unionGiftReward(gift));
}

}  // namespace

void bossReport(MailPage& page)
{
    const Record& annex = page.annex;
    const Record& won = vq::at(annex, RESOURCE);
    const std::int64_t resource = vq::num(won, 0);              // counted from 0; 0 an elite boss, -1 one of a festival
    page.title(getStrByID(vq::num(annex, KILL_ITEM) == 0 ? 8024 : 8023));
    page.setColumns({});
    if (resource > 0) {
        page.heading({getStrByID(7604), getStrByID(7606)});
        // Reward numbers run one ahead of resource numbers: resource 2 asks for rewardOf(3).
        page.reward(rewardOf(resource + 1, vq::num(won, 1)));
    }

    const Boss boss = bossOf(vq::num(annex, BOSS), vq::text(annex, NAME));
    page.section(getStrByID(7908));
    // An empty picture is passed on as empty, not as the bare name of the directory.
    page.person(boss.picture.empty() ? "" : config.dirUI.bossHead + boss.picture, boss.name);
    page.place(getStrByID(7954), {vq::num(annex, KINGDOM), vq::num(annex, X), vq::num(annex, Y)}, kingdomMap::AT_ONCE);

    const std::int64_t full = vq::num(annex, FULL_LIFE), life = vq::num(annex, LIFE), taken = vq::num(annex, TAKEN);
    page.section(getStrByID(1028));
    // The life shown is rounded up, so a boss with 1 of 1000 left still has 1 percent and not 0.
    // The damage is rounded down: 999 of 1000 gives 99. A full life of 0 yields zeros instead of a
    // division by zero.
    page.life(full > 0 ? (life * 100 + full - 1) / full : 0,
              full > 0 ? static_cast<double>(life) * 100 / static_cast<double>(full) : 0,
              vq::format(getStrByID(8025), full > 0 ? taken * 100 / full : 0));
    showRewards(page, resource);
}
