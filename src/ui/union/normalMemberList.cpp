#include "ui/union/normalMemberList.h"

#include "ui/union/memberRows.h"
#include "vq/lang.h"

using vq::lang::getStrByID;

UI_normalMemberList::UI_normalMemberList(const Members& members)
{
    openPage("memberList.json", getStrByID(1822));
    MemberRows(list("ListView_members"), {.longestName = 8, .button = getStrByID(1272), .bind = [this](engine::Node& button, const Member&) {
                   onTap(button, showNotOpenYet);
               }}).show(members);
}
