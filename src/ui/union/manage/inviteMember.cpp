/*
 * Runs three lists of players: one found by name to invite, those who have applied, and those
 * already invited. Turning to a tab shows its list and, except for the search, loads it anew from
 * the server. All rows come from addPlayer, which picks buttons and operations by page. An
 * answered application or a withdrawn invitation loses its row once the server has replied.
 */
#include "ui/union/manage/inviteMember.h"

#include "engine/layout.h"
#include "obj/alliance/unionRecords.h"
#include "ui/common/playerInfo.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr int invite = 127504;
}

UI_unionInviteMember::UI_unionInviteMember(Page page) : tabs("Button_tab", SENT, page), pattern(loadLayout(config.dirUI.root + "playerRow.json"))
{
    openPage("unionInviteMember.json", getStrByID(5133));
    name = vq::uiHelper::labelBind2EditBox(label("Label_search"));
    name->setDefaultText(getStrByID(5403));
    onTap("Button_search", [this] { search(); });
    tabs.wire(*root, [this] { showPage(); });
    showPage();
}

void UI_unionInviteMember::showPage()
{
    const int page = tabs.chosen();
    widget("Panel_search").setVisible(page == RECRUIT);
    for (int each = RECRUIT; each <= SENT; ++each) rows(each).setVisible(each == page);
    // The search list is filled by search() alone, so there is nothing to load.
    if (page == RECRUIT) return;
    // The page is captured, so a late answer fills the list it was asked for even if the player
    // has turned to another tab.
    operate(nullptr, allianceChannel, page == APPLICANTS ? 30 : 29, Record::object(), [this, page](const Record& reply) {
        // Cleared just before filling: old rows stand until the answer comes, and none appear
        // twice.
        rows(page).clear();
        for (const Record& row : vq::at(reply, "member")) addPlayer(static_cast<Page>(page), parsePlayerInfo(row));
    });
}

// The answer describes the one player of that name.
void UI_unionInviteMember::search()
{
    // Used in both handlers given to operate, so the player found before disappears in either
    // case.
    const auto clear = [this](const Record&) { rows(RECRUIT).clear(); };
    operate(&widget("Button_search"), allianceChannel, 23, {{"name", name->getString()}}, [this, clear](const Record& found) {
        clear(found);
        const Ref<Node> row = addPlayer(RECRUIT, {.id = vq::num(found, "id"), .name = vq::text(found, "name"), .icon = vq::text(found, "img"),
                                                  .sign = vq::text(found, "msg"), .kill = vq::num(found, "num"), .power = vq::num(found, "power")});
        // A reply that has "league" gets its button disabled at once, as if the invitation had
        // just been sent.
        if (vq::has(found, "league")) showInvited(row->get<Button>("Button_yes"));
    }, clear);
}

Ref<Node> UI_unionInviteMember::addPlayer(Page page, const PlayerInfo& info)
{
    const Ref<Node> row = pattern->clone();
    row->get<Image>("Image_head").setImage(config.dirUI.heroHeadpic + info.icon + ".png");
    row->get<Label>("Label_name").setText(info.name);
    row->get<Label>("Label_sign").setText(info.sign);
    row->get<Label>("Label_power").setText(info.power);
    row->get<Label>("Label_kills").setText(vq::format(getStrByID(1842), info.kill));
    onTap(row->get("Image_head"), [this, id = info.id] { addUI(make<UI_playerInfo>(id)); });

    auto &yes = row->get<Button>("Button_yes"), &no = row->get<Button>("Button_no");
    // A found player has just the yes button, an invited one just the no button, and an applicant
    // both.
    yes.setVisible(page != SENT);
    no.setVisible(page != RECRUIT);
    yes.setCaption(getStrByID(page == RECRUIT ? invite : 1852));
    no.setCaption(getStrByID(page == SENT ? 1848 : 1851));
    if (page == RECRUIT) {
        onTap(yes, [this, &yes, id = info.id] {
            // The Ref holds the button until the answer, since a new search may clear its row
            // meanwhile.
            operate(&yes, allianceChannel, 17, {{"id", std::to_string(id)}}, [this, row = Ref<Node>(&yes), &yes](const Record&) {
                constexpr int sent = 1011;
                showInvited(yes);
                vq::showMsg(sent);
            });
        });
    } else {
        // The handlers refer to the row without a Ref, because a row whose own buttons held one
        // would keep itself alive. answer() takes a Ref for the time of the request.
        onTap(yes, [this, &yes, &row = *row, id = info.id] { answer(yes, &row, 3, id); });
        // The no button sends 34 to withdraw an invitation and 33 to turn down an applicant.
        onTap(no, [this, &no, &row = *row, id = info.id, type = page == SENT ? 34 : 33] { answer(no, &row, type, id); });
    }
    rows(page).append(row);
    return row;
}

void UI_unionInviteMember::showInvited(Button& button)
{
    button.setEnabled(false);
}

void UI_unionInviteMember::answer(Button& button, const Ref<Node>& row, int type, std::int64_t id)
{
    // The page is read at the tap, not at the answer, so the row is removed from its own list even
    // after a change of tab.
    operate(&button, allianceChannel, type, {{"id", std::to_string(id)}}, [this, row, page = tabs.chosen()](const Record&) { rows(page).remove(row.get()); });
}
