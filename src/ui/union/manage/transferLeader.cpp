/*
 * Lists the other members and hands the leadership to the chosen one after two questions. Both
 * questions name him, and the request goes out once they are confirmed.
 */
#include "ui/union/manage/transferLeader.h"

#include "obj/alliance/alliance.h"
#include "player.h"
#include "ui/common/dialogs.h"
#include "ui/msgBox/msgBox.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/text.h"

using vq::lang::getStrByID;

UI_transferLeader::UI_transferLeader()
{
    constexpr int whole = 100;
    openMembers("transferLeader.json", getStrByID(5142), {.button = 1899, .longestName = whole, .myself = Myself::hidden});
}

void UI_transferLeader::chosen(std::int64_t id, Node&)
{
    const Member* member = player.getAlliance()->getMemberByID(id);
    if (!member) return;
    const MsgBoxTexts question{getStrByID(1899), vq::format(getStrByID(1150), member->name), getStrByID(1209), getStrByID(2412)};
    // The callback keeps the id and not the member pointer, because the member list may change
    // before the player has answered.
    UI_msgBox::askTwice(*this, question, vq::format(getStrByID(1151), member->name), [this, id] {
        operate(nullptr, allianceChannel, 8, {{"id", std::to_string(id)}}, [this](const Record&) {
            constexpr int handedOver = 1010;
            vq::showMsg(handedOver);
            addModalUI(make<UI_successBox>(getStrByID(1888), getStrByID(1152)));
        });
    });
}
