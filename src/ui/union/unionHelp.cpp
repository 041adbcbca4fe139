/*
 * Lists the alliance's requests for help and lets the player answer one or all of them.
 * UnionDataUse calls showRequests() when the data is there, and this builds the rows from a
 * template taken out of the list. The share of the day is drawn apart from the rows, at the start
 * and on two messages. A successful help is passed on to the Alliance object rather than written
 * into the rows here.
 */
#include "ui/union/unionHelp.h"

#include "obj/alliance/alliance.h"
#include "obj/alliance/unionDataUse.h"
#include "obj/cdBox.h"
#include "vq/common.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/text.h"
#include "game.h"
#include "player.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

constexpr int thanks = 1015;                    // a floating hint

std::string describe(const HelpRequest& request)
{
    const auto& [subject, level] = request.param;
    // A subject that the table doesn't know gives an empty name, not a failure; the level is still
    // filled in.
    const auto named = [level](int text, const auto* row) { return vq::format(getStrByID(text), row ? row->name : std::string(), level); };
    switch (request.type) {
    case CDTYPE::BUILD: return named(5165, game.data.building.bySid(subject));
    case CDTYPE::RESEARCH: return named(5166, game.data.research.bySid(subject));
    case CDTYPE::REMEDY: return getStrByID(5168);
    default: return getStrByID(5167);
    }
}

}  // namespace

// Serves the player's share of the day as well as each request, so both places need a Label_share
// and a ProgressBar_share.
void showShare(Node& place, std::int64_t part, std::int64_t whole)
{
    place.get<Label>("Label_share").setText(vq::format("%d/%d", part, whole));
    place.get<ProgressBar>("ProgressBar_share").setShare(part, whole);
}

UI_unionHelp::UI_unionHelp()
{
    openPage("unionHelp.json", getStrByID(5126));
    pattern = list("ListView_requests").takeTemplate("Panel_request");
    // Stays off until showRequests() has found somebody to help.
    setEnabled("Button_all", false);
    onTap("Button_all", [this] { helpAll(); });
    onTap("ImageView_info", [] {});
    listen<MSG::UNION_NOTIFY>([this] { showToday(); });
    listen<MSG::UNION_HELP_INFO_CHANGE>([this] { showToday(); });
    showToday();
    auto& alliance = untilRemoved(std::make_shared<UnionDataUse>());
    alliance.prepare(dirtyType::HELP, [this] { showRequests(); }, [this] { return showLoading(); });
}

void UI_unionHelp::showToday()
{
    showShare(widget("Panel_today"), player.getAlliance()->getMyUnionInfoBase().todayContri, MyUnionInfo::todayUp);
}

void UI_unionHelp::showRequests()
{
    constexpr int longestName = 12;
    const Alliance& alliance = *player.getAlliance();
    ListView& rows = list("ListView_requests");
    rows.clear();
    bool helpable = false;
    for (const HelpRequest& request : alliance.getHelpInfo()) {
        const Member* member = alliance.getMemberByID(request.id);
        // A request whose sender is not among the members gets no row and doesn't count as
        // helpable.
        if (!member) continue;
        const Ref<Node> row = pattern->clone();
        if (const UnionRankRow* rank = game.data.unionRank.bySid(member->rank))
            row->get<Image>("ImageView_rank").setImage(config.dirUI.common + rank->image);
        row->get<Label>("Label_name").setText(vq::common::omitString(member->name, longestName));
        row->get<Label>("Label_work").setText(describe(request));
        showShare(*row, request.number, request.total);
        const bool own = request.id == player.getID();
        auto& button = row->get<Button>("Button_help");
        button.setVisible(!own);
        // The handler keeps a copy of the request, since the alliance's list may change while the
        // row is on screen.
        onTap(button, [this, request, &button] { helpOne(request, button); });
        // True as soon as one listed request is from somebody else. With only the player's own
        // request the row is there, but Button_all stays off.
        helpable = helpable || !own;
        rows.append(row);
    }
    // Counts rows rather than requests: if the only sender was skipped above, the label for an
    // empty list still shows.
    widget("Label_empty").setVisible(rows.count() == 0);
    setEnabled("Button_all", helpable);
}

void UI_unionHelp::helpOne(const HelpRequest& request, Node& button)
{
    // Id and type are copied for the reply, as the row that owns the request may be gone by then.
    operate(&button, allianceChannel, 32, {{"id", std::to_string(request.id)}, {"cd", request.type}}, [id = request.id, type = request.type](const Record&) {
        vq::showMsg(thanks);
        player.getAlliance()->helpOneMember(id, type);
    });
}

void UI_unionHelp::helpAll()
{
    operate(&widget("Button_all"), allianceChannel, 41, {}, [](const Record& reply) {
        vq::showMsg(thanks);
        player.getAlliance()->helpAll(reply);
    });
}
