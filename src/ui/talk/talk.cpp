/*
 * Opens a modal frame from a floating button and sends the line typed there to the server as the
 * type of an operation.
 */
#include "ui/talk/talk.h"

#include "player.h"
#include "ui/shop/goldShop.h"

UI_talkBtn::UI_talkBtn()
{
    openPlain("talkBtn.json");
    onTap("ImageView_23429", [this] { addModalUI(make<UI_talkFrame>()); });
}

UI_talkFrame::UI_talkFrame()
{
    constexpr int developerChannel = 99;
    openPopup("talkFrame.json", "kzddd");
    command = vq::uiHelper::labelBind2EditBox(label("Label_15"));
    label("Label_16").setText("体力:" + std::to_string(player.getEnerge()));
    onTap("ImageView_23433", [this] { command->setString(""); });
    onTap("ImageView_23434", [this] {
        // The type 0 just gives the request its usual shape; the typed text replaces it. Sent
        // directly and not through operate, it turns no spinner.
        Record request = vq::operation(developerChannel, 0).data;
        request["operation"][0]["type"] = command->getString();   // a text, exactly as typed
        vq::httpCmdSequence.send({.cmd = config.server.cmdOper, .data = request});
    });
    onTap("Image_32", [this] { addUI(make<UI_goldShop>()); });
}
