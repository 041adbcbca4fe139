#include "ui/union/manage/memberList.h"

#include "obj/alliance/unionDataUse.h"
#include "player.h"
#include "ui/union/manage/manageFellow.h"
#include "ui/union/memberRows.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

UI_memberList::UI_memberList()
{
    openPage("memberList.json", getStrByID(1822));
    const auto bind = [this](Node& button, const Member& member) {
        onTap(button, [this, id = member.id] {
            if (player.getAlliance()->getMemberByID(id)) addModalUI(make<UI_manageFellow>(id));
        });
    };
    auto rows = std::make_shared<MemberRows>(list("ListView_members"), MemberRows::Form{.button = getStrByID(5056), .bind = bind, .marksNew = true});
    untilRemoved(std::make_shared<UnionDataUse>()).prepare(dirtyType::MEMBER, [rows] { rows->show(player.getAlliance()->getMembers()); });
}
