/*
 * Lists the screens through which an alliance is managed and opens the one tapped. The table pairs
 * a caption and a picture with a function that opens a screen, and the place of a row in it
 * decides which flag of the rank's loadList applies. The list depends on the player's own member
 * record, so the constructor leaves the filling to a callback for member data.
 */
#include "ui/union/manage/manageAlliance.h"

#include "game.h"
#include "obj/alliance/unionDataUse.h"
#include "player.h"
#include "ui/common/entryRow.h"
#include "ui/union/manage/authority.h"
#include "ui/union/manage/changeJoinState.h"
#include "ui/union/manage/changeUnionIcon.h"
#include "ui/union/manage/inviteMember.h"
#include "ui/union/manage/leaveUnion.h"
#include "ui/union/manage/transferLeader.h"
#include "ui/union/manage/unionChangeName.h"
#include "ui/union/manage/unionDesc.h"
#include "ui/union/manage/unionLanguage.h"
#include "ui/union/unionInfo.h"
#include "vq/lang.h"
#include "vq/tables/allianceRows.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

struct Entry {
    int caption;
    const char* icon;
    void (*open)(UI& menu);
};
template <class Screen> void open(UI& menu)
{
    menu.addUI(make<Screen>());
}
// Stands in for an entry without a screen: the tap handler calls the pointer unchecked, so it
// can't be null.
void nothing(UI&) {}

// In the order of `loadList` in AllienceRank.tab, which shows or hides each.
constexpr Entry entries[] = {
    {1264, "union_lang.png", open<UI_unionLanguage>},
    {1829, "alliance_35.png", open<UI_unionInviteMember>},
    {1830, "alliance_50.png", nothing},
    {1831, "alliance_50.png", nothing},
    {1832, "alliance_38.png", open<UI_authorityView>},
    {1833, "alliance_39.png", [](UI& menu) { menu.addUI(make<UI_unionInfo>(player.getAlliance()->getUnionID())); }},
    {1834, "alliance_40.png", open<UI_unionChangeName>},
    {1835, "alliance_41.png", open<UI_unionDesc>},
    {1836, "alliance_42.png", open<UI_changeJoinState>},
    {1837, "alliance_43.png", open<UI_changeUnionIcon>},
    {1838, "alliance_44.png", nothing},
    {1839, "alliance_45.png", open<UI_transferLeader>},
    {1840, "alliance_47.png", [](UI& menu) { menu.addUI(make<UI_leaveUnion>(UI_leaveUnion::DISBAND)); }},
    {1841, "alliance_47.png", [](UI& menu) { menu.addModalUI(make<UI_leaveUnion>(UI_leaveUnion::LEAVE)); }},
};

}  // namespace

UI_manageAlliance::UI_manageAlliance()
{
    openPage("entryList.json", getStrByID(5131));
    untilRemoved(std::make_shared<UnionDataUse>()).prepare(dirtyType::MEMBER, [this] { showEntries(); }, [this] { return showLoading(); });
}

void UI_manageAlliance::showEntries()
{
    const Member* me = player.getAlliance()->getMyUnionInfo();
    list("ListView_entries").clear();
    // The old rows are gone by now, so a player without a member record gets an empty list.
    if (!me) return;
    const AllienceRankRow* rank = game.data.allienceRank.bySid(me->rank);
    for (std::size_t i = 0; i < std::size(entries); ++i) {
        // Hides an entry when the list reaches it and holds something other than 1. With a
        // loadList of {1, 0} entry 0 is shown, entry 1 is left out, and entries 2 to 13 are shown
        // because the list ends before them.
        if (rank && i < rank->loadList.size() && rank->loadList[i] != 1) continue;
        const Ref<Node> row = addEntryRow(list("ListView_entries"), entries[i].icon, getStrByID(entries[i].caption));
        onTap(row->get("Image_bg"), [this, i] { entries[i].open(*this); });
    }
}
