/*
 * Opens a page, ties its member list to `chosen`, and fills the list once the alliance's member
 * data is there.
 */
#include "ui/common/memberPage.h"

#include "obj/alliance/unionDataUse.h"
#include "player.h"
#include "vq/lang.h"

using namespace engine;

void MemberPage::openMembers(const std::string& title, int header, MemberRows::Form form)
{
    openMembers("memberPage.json", title, form);
    label("Label_header").setText(vq::lang::getStrByID(header));
}

void MemberPage::openMembers(const std::string& layout, const std::string& title, MemberRows::Form form)
{
    openPage(layout, title);
    // `rows` has to exist before `prepare`, whose callback uses it.
    rows.emplace(list("ListView_members"), form, [this](Node& button, const Member& member) {
        // The id is copied, since the member is only lent to this function.
        onTap(button, [this, id = member.id, &button] { chosen(id, button); });
    });
    auto& alliance = untilRemoved(std::make_shared<UnionDataUse>());
    alliance.prepare(dirtyType::MEMBER, [this] { rows->show(player.getAlliance()->getMembers()); }, [this] { return showLoading(); });
}
