/*
 * Clones a heading for each rank and a member row for each member from two patterns prepared in
 * the constructor. The order of the rank table decides the order of the list, and the form decides
 * how the player's own row looks. What a button does is left to `bind`.
 */
#include "ui/common/memberRows.h"

#include "config.h"
#include "engine/layout.h"
#include "engine/widgets.h"
#include "game.h"
#include "player.h"
#include "vq/common.h"
#include "vq/lang.h"
#include "vq/tables/allianceRows.h"

using namespace engine;

MemberRows::MemberRows(ListView& list_, Form form_, Bind bind_) : list(list_), form(form_), bind(std::move(bind_))
{
    const Ref<Node> patterns = loadLayout(config.dirUI.root + "memberRows.json");
    headingRow = patterns->get("Panel_title").clone();
    memberRow = patterns->get("Panel_member").clone();
    // Set on the pattern, so that each clone has the caption already.
    memberRow->get<Button>("Button_choose").setCaption(vq::lang::getStrByID(form.button));
}

void MemberRows::show(const Members& members)
{
    list.clear();
    for (const UnionRankRow& rank : game.data.unionRank) {
        const Ref<Node> heading = headingRow->clone();
        heading->get<Label>("Label_name").setText(rank.name);
        list.append(heading);
        // Ranks count from 1, the lists from 0: with five lists, rank 5 reads index 4, while a
        // rank 6 would get its heading and no members.
        if (rank.sid < 1 || rank.sid > std::ssize(members)) continue;
        for (const Member& member : members[static_cast<std::size_t>(rank.sid - 1)])
            if (form.myself != Myself::hidden || member.id != player.getID()) add(member, rank.image);
    }
}

void MemberRows::add(const Member& member, const std::string& rankImage)
{
    const Ref<Node> row = memberRow->clone();
    row->get<Image>("Image_rank").setImage(config.dirUI.common + rankImage);
    row->get<Label>("Label_name").setText(vq::common::omitString(member.name, form.longestName));
    row->get<Label>("Label_power").setText(member.power);
    // The mark appears for the value 0 of `isNew`, and only if the form asks for marks.
    row->get("Image_new").setVisible(form.marksNew && member.isNew == 0);
    Node& button = row->get("Button_choose");
    // `withButton` shows the button on the player's own row too; otherwise that row has none
    // visible. `bind` is called even for a hidden button.
    button.setVisible(form.myself == Myself::withButton || member.id != player.getID());
    bind(button, member);
    list.append(row);
}
