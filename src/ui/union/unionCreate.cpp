/*
 * Gathers a name, an emblem and a notice and sends them in one request, whose reply leads into the
 * new alliance. The emblem is picked on a page of its own and comes back as a message; the texts
 * stay in their edit boxes until create() reads them.
 */
#include "ui/union/unionCreate.h"

#include "obj/alliance/unionRecords.h"
#include "ui/common/dialogs.h"
#include "ui/union/enterAlliance.h"
#include "ui/union/unionIcon.h"
#include "ui/union/unionText.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;
using vq::uiHelper::labelBind2EditBox;

UI_unionCreate::UI_unionCreate()
{
    constexpr int NAME_LEN = 8, noticeLength = 75;          // columns: a wide character takes two
    openPlain("allianceCreate.json");
    name = labelBind2EditBox(label("Label_name"));
    name->setMaxLength(NAME_LEN);
    name->setDefaultText(getStrByID(1255));
    notice = labelBind2EditBox(label("Label_notice"));
    notice->setSeveralLines(list("ListView_notice"));
    notice->setMaxLength(noticeLength);
    notice->setString(getStrByID(5121));
    // Draws the initial emblem, 1, by the same way as a later choice, so that picture and `image`
    // agree from the start.
    setUnionIcon(image);
    for (const char* place : {"Image_icon", "Button_icon"}) onTap(place, [this] { addUI(make<UI_unionIcon>()); });
    onTap("Button_create", [this] { create(); });
    listen<MSG::UNION_CHOOSE_ICON>([this](int icon) { setUnionIcon(icon); });
}

void UI_unionCreate::setUnionIcon(int icon)
{
    image = icon;
    widget<Image>("Image_icon").setImage(unionIcon(icon));
}

void UI_unionCreate::create()
{
    const std::string& text = name->getString();
    // Without a name nothing is sent; the player gets a box instead.
    if (text.empty()) return addModalUI(make<UI_successBox>(getStrByID(5211), getStrByID(5212)));
    // The reply handler has its own copy of the name: the box may hold another text by the time
    // the answer comes.
    operate(&widget("Button_create"), allianceChannel, 1, {{"img", std::to_string(image)}, {"name", text}, {"notice", notice->getString()}},
            [this, text](const Record& reply) { enterAlliance(*this, vq::num(reply, "id"), text); });
}
