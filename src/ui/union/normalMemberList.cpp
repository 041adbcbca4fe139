#include "ui/union/normalMemberList.h"

#include "ui/common/memberRows.h"
#include "ui/mail/writeMail.h"
#include "vq/lang.h"

#include <map>

UI_normalMemberList::UI_normalMemberList(const Members& members)
{
    openPage("memberList.json", vq::lang::getStrByID(1822));
    std::map<std::int64_t, std::string> names;
    for (const auto& rank : members)
        for (const Member& member : rank) names[member.id] = member.name;
    MemberRows(list("ListView_members"), {.button = 1272}, [this, &names](Node& button, std::int64_t id) {
        onTap(button, [this, name = names[id]] { addUI(make<UI_writeMail>(name)); });
    }).show(members);
}
