/*
 * Lists the members it is given, with a button that opens a mail to the member; the handler copies
 * the name, so it doesn't depend on the member record later.
 */
#include "ui/union/normalMemberList.h"

#include "ui/common/memberRows.h"
#include "ui/mail/writeMail.h"
#include "vq/lang.h"

UI_normalMemberList::UI_normalMemberList(const Members& members)
{
    openPage("memberList.json", vq::lang::getStrByID(1822));
    MemberRows(list("ListView_members"), {.button = 1272}, [this](Node& button, const Member& member) {
        onTap(button, [this, name = member.name] { addUI(make<UI_writeMail>(name)); });
    }).show(members);
}
