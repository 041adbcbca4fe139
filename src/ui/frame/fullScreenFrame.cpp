/*
 * Builds the frame around a full-screen page and ties its back button and diamond display to the
 * player's data and the tutorial. The count is read once at the start and after that follows the
 * resource news. Going back calls close(), except at one tutorial step, where the whole scene is
 * cleared of UI.
 */
#include "ui/frame/fullScreenFrame.h"

#include "dataMgr/guide.h"
#include "dataMgr/resourceMgr.h"
#include "game.h"
#include "player.h"
#include "scene/scene.h"
#include "ui/guide/guideSteps.h"
#include "ui/shop/goldShop.h"
#include "vq/common.h"

using namespace engine;

namespace {
constexpr int leaveAllStep = 3012;   // of the tutorial
constexpr int goldShownInFull = 100000;
}

UI_fullScreenFrame::UI_fullScreenFrame(bool hideGold)
{
    isFrame = true;
    root = widgetRoot = loadLayout(config.dirUI.root + "fullScreenFrame.json");
    backNode = &widget("ImageView_back");
    onTap(*backNode, [this] { goBack(); });

    widget("ImageView_gold").setVisible(!hideGold);
    if (!hideGold) {
        label("Label_num").setText(player.getResourceShow("gold"));
        onTap("ImageView_gold", [this] {
            // Closes the open pages first, so the shop takes their place.
            closeAll();
            addUI(make<UI_goldShop>());
        });
        listen<MSG::RESOURCE_CHANGED>([this](const ResourceNews& resource) {
            if (resource.name == "gold")
                label("Label_num").setText(vq::common::changeNumUnit1(static_cast<double>(resource.num), goldShownInFull));
        });
    }
    addCCNode(widgetRoot);
    guideSteps(*this, {{{1007, leaveAllStep, 5012, 6008}, *backNode}});
}

void UI_fullScreenFrame::goBack()
{
    if (player.guide->getCurStep() == leaveAllStep) {
        // Clears the scene, not just this page, before the tutorial moves on; the close() below is
        // skipped, as this page goes with the rest.
        if (const Ref<Scene> owner = scene()) owner->removeAllUI();
        player.guide->stepEx({leaveAllStep});
        return;
    }
    close();
    if (!player.guide->isFinished()) player.guide->stepEx({1007, 5012, 6008});
}

void UI_fullScreenFrame::setTitle(const std::string& text)
{
    label("BitmapLabel_title").setText(text);
}

void UI_fullScreenFrame::setBackEnabled(bool enabled)
{
    backNode->setVisible(enabled);
    backNode->setTouchEnabled(enabled);
}

void UI_fullScreenFrame::hideBackground()
{
    widget("ImageView_bg").setVisible(false);
}

void UI_fullScreenFrame::setBgImg(const std::string& image)
{
    widget<Image>("ImageView_bg").setImage(image);
}
