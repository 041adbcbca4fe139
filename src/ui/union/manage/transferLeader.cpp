#include "ui/union/manage/transferLeader.h"

#include "obj/alliance/unionDataUse.h"
#include "player.h"
#include "ui/common/dialogs.h"
#include "ui/msgBox/msgBox.h"
#include "ui/union/memberRows.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

UI_transferLeader::UI_transferLeader()
{
    constexpr int wholeName = 100;
    openPage("transferLeader.json", getStrByID(5142));
    const auto bind = [this](Node& button, const Member& member) { onTap(button, [this, member] { askAbout(member); }); };
    auto rows = std::make_shared<MemberRows>(
        list("ListView_members"), MemberRows::Form{.longestName = wholeName, .button = getStrByID(1899), .bind = bind, .showsPlayer = false});
    untilRemoved(std::make_shared<UnionDataUse>()).prepare(dirtyType::MEMBER, [rows] { rows->show(player.getAlliance()->getMembers()); });
}

void UI_transferLeader::askAbout(const Member& member)
{
    const MsgBoxTexts question{getStrByID(1899), vq::format(getStrByID(1150), member.name), getStrByID(1209), getStrByID(2412)};
    UI_msgBox::askTwice(*this, question, vq::format(getStrByID(1151), member.name), [this, id = member.id] {
        operate(nullptr, 16, 8, {{"id", std::to_string(id)}}, [this](const Record&) {
            constexpr int handedOver = 1010;
            vq::showMsg(handedOver);
            addModalUI(make<UI_successBox>(getStrByID(1888), getStrByID(1152)));
        });
    });
}
