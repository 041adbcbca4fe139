/*
 * Lays out the mails that bring something: a forged piece, event and alliance rewards, a throne or
 * title, and gifts with a letter. The views turn ids from the annex into rows of the game tables,
 * and a row that is not found is left out while the rest of the mail still appears. Most amounts
 * travel as flat lists of id and amount, which rewards() walks in pairs.
 */
#include "dataMgr/equipBag.h"
#include "game.h"
#include "player.h"
#include "playerData/equipBonuses.h"
#include "playerData/equipSlots.h"
#include "ui/common/equipTile.h"
#include "ui/hero/dressEquip.h"
#include "ui/mail/mailContent.h"
#include "ui/mail/mailViews.h"
#include "ui/msgBox/msgBox.h"
#include "vq/common.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/tables/heroRows.h"
#include "vq/tables/itemRows.h"

#include <map>

using vq::lang::getStrByID;

namespace {

// The first free place for the piece, else the last one. The third place of jewellery is never offered.
int slotFor(std::int64_t equipType)
{
    // Remains 0 when no place below lastSlot takes this type. If places 6 and 7 both fit and 6 is
    // worn, the loop goes on to 7; if both are worn, it still ends with 7.
    int slot = 0;
    for (int each = 1; each < lastSlot; ++each) {
        if (equipTypeOf(each) != equipType) continue;
        slot = each;
        if (!player.equipBag->getWornIds().contains(each)) break;
    }
    return slot;
}

void viewEquip(UI& reader, std::int64_t id, std::int64_t equipType)
{
    // The mail can outlast the piece, so the bag is asked at the time of the tap, and a message
    // answers if the piece is gone.
    if (player.equipBag->getEquipById(id)) reader.addUI(make<UI_dressEquip>(slotFor(equipType)));
    else UI_msgBox::tell(reader, 6034, 7916);
}

void rewards(MailPage& page, const Record& pairs)
{
    // An id at the end without an amount is ignored.
    for (std::size_t i = 0; i + 1 < pairs.size(); i += 2) page.reward(rewardOf(vq::num(pairs, i), vq::num(pairs, i + 1)));
}

}  // namespace

void equipmentMade(MailPage& page)
{
    const Equip piece = EquipBag::parse(vq::at(page.annex, 0));
    page.text(page.mail.content);
    const EquipRow* design = game.data.equip.bySid(piece.sid);
    // Without a design there is no name, picture or bonus to show, so the mail ends after its
    // text.
    if (!design) return;
    page.reward({design->name, equipPicture(piece.sid), 1, piece.lv});
    page.text(design->desc);
    page.setColumns({});
    page.heading({getStrByID(7911), getStrByID(7912)});
    for (const EquipBonus& bonus : designBonuses(piece))
        if (const AttrRow* attribute = game.data.attr.bySid(bonus.attribute)) page.row({attribute->desc, bonusWithSign(bonus.value)});
    page.section(getStrByID(7913));
    page.row({getStrByID(7914), "+" + std::to_string(design->exp)});
    // The id and the type are copied and the reader is held by reference, since page and piece are
    // gone by the time of the tap.
    page.button(getStrByID(7915), [&reader = page.reader, id = piece.id, type = design->type] { viewEquip(reader, id, type); });
}

void eventReward(MailPage& page)
{
    enum Place : std::size_t { START, END, REACHED, REWARD, ITEMS };
    struct Texts { std::string headline; int event, reached, dates, reward; };
    // Holds exactly the four types that showMail() sends here. For another type at() below would
    // throw, so a new one needs its entry first.
    const std::map<int, Texts> kinds{{EVENT_POINTS, {getStrByID(10101) + getStrByID(10102), 10104, 10108, 10106, 10105}},
                                     {EVENT_RANK, {getStrByID(10101) + getStrByID(10103), 10104, 10107, 10106, 10105}},
                                     {UNION_POINTS, {getStrByID(10901), 10907, 10903, 10905, 10906}},
                                     {UNION_RANK, {getStrByID(10902), 10907, 10904, 10905, 10906}}};
    const int type = page.mail.type;
    const Texts& texts = kinds.at(type);
    const bool ranked = type == EVENT_RANK || type == UNION_RANK;       // ranks count from 0
    // START and END are divided by 1000 to get the unit that strDate() takes.
    const auto date = [&page](Place place) { return vq::datetime::strDate(vq::num(page.annex, place) / 1000, "%Y/%m/%d"); };
    page.title(texts.headline);
    page.section(getStrByID(texts.event));
    // A stored rank of 0 is shown as 1, while points are shown as they are.
    page.field(getStrByID(texts.reached), vq::num(page.annex, REACHED) + (ranked ? 1 : 0));
    page.field(getStrByID(texts.dates), date(START) + " - " + date(END));
    page.setColumns({});
    page.section(getStrByID(texts.reward));

    // The entry changes its shape with the type: pairs of id and amount for event points, a single
    // number for the others. For an event rank that number is an amount of gold, and ITEMS adds
    // one reward for each id.
    const Record& won = vq::at(page.annex, REWARD);
    if (type == EVENT_POINTS) return rewards(page, won);
    if (type != EVENT_RANK) return page.reward(unionGiftReward(vq::num(won)));
    page.reward({getStrByID(11306), config.dirUI.common + "gold2.png", vq::num(won)});
    for (const std::int64_t sid : vq::numbers(vq::at(page.annex, ITEMS))) page.reward(rewardOf(sid));
}

void throneMail(MailPage& page)
{
    const int type = page.mail.type;
    const std::string& content = page.mail.content;
    // The headline is found by the distance from THRONE_WON, so the strings from 10201 on must
    // keep the order of the type numbers.
    page.title(getStrByID(10201 + type - THRONE_WON));
    if (type == THRONE_WON || type == THRONE_LOST) return page.text(content);

    const KingTitleRow* title = game.data.kingTitle.bySid(vq::num(page.annex, 0));
    if (title) page.section(title->name);
    const auto [first, second] = vq::common::splitString(content, '|');
    // Only the mail of a title taken away is split at the bar into two paragraphs; another keeps
    // its content whole.
    page.text(type == TITLE_TAKEN ? first : content);
    if (type == TITLE_TAKEN && !second.empty()) page.text(second);
    if (!title) return;
    page.setColumns({});
    page.section(getStrByID(10205));
    // Attributes and values are parallel lists; the shorter one sets the end.
    for (std::size_t i = 0; i < std::min(title->attrs.size(), title->value.size()); ++i)
        if (const AttrRow* attribute = game.data.attr.bySid(title->attrs[i]))
            page.row({attribute->desc, vq::common::percentText(title->value[i])});
}

void gameTeamLetter(MailPage& page)
{
    page.person(config.dirUI.common + "systemHeadPic.png", getStrByID(8301), getStrByID(8302));
    page.text(page.mail.content);
    const std::vector<std::int64_t> resources = vq::numbers(vq::at(page.annex, 0));
    // The place in the list is the resource, counted from 1 for rewardOf(): [0, 500] gives 500 of
    // resource 2. Zeros are skipped.
    for (std::size_t i = 0; i < resources.size(); ++i)
        if (resources[i] != 0) page.reward(rewardOf(static_cast<std::int64_t>(i) + 1, resources[i]));
    rewards(page, vq::at(page.annex, 1));
}
