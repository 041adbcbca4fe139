/*
 * Shows the ranks as a list and, after a tap, the rights of the one chosen. Both pages read the
 * game's tables and ask the server nothing. The rank's sid is what joins them: it finds the name
 * in one table and the rights in another.
 */
#include "ui/union/manage/authority.h"

#include "game.h"
#include "ui/common/entryRow.h"
#include "vq/lang.h"
#include "vq/tables/allianceRows.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

struct Right {
    const char* name;                               // a column of AllienceRank.tab
    int caption;
};
// The names are handed to may() as they stand, so their spelling must be the table's. The order
// here is the order on the page.
constexpr Right rights[] = {
    {"language", 1264},     {"invite", 5010},      {"apply", 5011},        {"promote", 5012},    {"relegate", 5013},
    {"kick", 5014},         {"transfer", 5015},    {"shopBuy", 5016},      {"changeInvite", 5017}, {"changeName", 5018},
    {"dissovle", 5019},     {"changeDesc", 5020},  {"mask", 5021},         {"changeIcon", 5022}, {"changeColor", 5023},
    {"receiveGift", 5024},  {"exit", 5025},        {"changeAnnounce", 5498},
};

}  // namespace

UI_authorityView::UI_authorityView()
{
    openPage("entryList.json", getStrByID(5132));
    for (const UnionRankRow& rank : game.data.unionRank) {
        const Ref<Node> row = addEntryRow(list("ListView_entries"), rank.image, rank.name);
        onTap(row->get("Image_bg"), [this, sid = rank.sid] { addUI(make<UI_authorityDetail>(sid)); });
    }
}

UI_authorityDetail::UI_authorityDetail(std::int64_t sid)
{
    openPage("authorityView.json", getStrByID(5132));
    const UnionRankRow* rank = game.data.unionRank.bySid(sid);
    const AllienceRankRow* authority = game.data.allienceRank.bySid(sid);
    // Without a row in both tables the page keeps its title and stays empty.
    if (!rank || !authority) return;
    label("Label_rank").setText(rank->name);
    for (const Right& right : rights)
        if (authority->may(right.name)) addEntryRow(list("ListView_entries"), "right.png", getStrByID(right.caption), false);
}
