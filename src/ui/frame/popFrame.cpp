/*
 * Builds the borders of popups and fits them to the content they surround. fit and resetSize
 * measure how far the content differs from the size in the layout, stretch the background or the
 * edges, and shift title and close button by the difference. UI_popFrame2 takes its layout as it
 * is.
 */
#include "ui/frame/popFrame.h"

#include "config.h"

using namespace engine;

namespace {

void grow(Node& node, double height)
{
    node.setSize(node.size().width, node.size().height + height);
}

void lift(Node& node, double way)
{
    node.setPosition(node.position() + Vec{0, way});
}

}  // namespace

UI_popFrame::UI_popFrame(const Node& content, const std::string& title, Kind kind)
{
    root = loadLayout(config.dirUI.root + (kind == PLAIN ? "popFrame.json" : "popFrameEx.json"));
    // An empty title hides the bar and the close button; NO_TITLE_BAR hides the bar alone.
    widget("ImageView_title").setVisible(!title.empty() && kind != NO_TITLE_BAR);
    widget("ImageView_close").setVisible(!title.empty());
    setTitle(title);
    onTap("ImageView_close", [this] {
        // A closeCallBack takes the place of close(), so it has to do the closing itself if that
        // is wanted.
        if (closeCallBack) closeCallBack();
        else close();
    });
    fit(content);
    addCCNode(root);
}

void UI_popFrame::fit(const Node& content)
{
    Node& panel = widget("Panel_frame");
    Node& background = panel.get("bg");
    Node& titleBar = widget("ImageView_title");
    Node& closeButton = widget("ImageView_close");
    // Both distances must be taken before the panel moves and the background is resized. Content
    // at x 100, 500 wide, against a panel at 80 with a background of 560 gives 600 - 640 = -40:
    // the button goes 40 to the left.
    const double right = content.position().x - panel.position().x + content.size().width - background.size().width;
    const double up = content.position().y - panel.position().y + content.size().height - background.size().height;
    panel.setPosition(panel.position().x, content.position().y);
    background.setSize(content.size());
    lift(titleBar, up);
    closeButton.setPosition(closeButton.position().x + right, titleBar.position().y);
}

void UI_popFrame::setIsModalUI(bool modal)
{
    constexpr std::uint8_t modalShade = 100;
    root->setTouchEnabled(modal);
    if (auto* panel = dynamic_cast<Panel*>(root.get())) {
        Color shade = panel->backgroundColor();
        // Only the alpha changes, so the layout's own shade colour stays.
        shade.a = modal ? modalShade : 0;
        panel->setBackground(shade);
    }
}

UI_popFrame2::UI_popFrame2(const std::string& title)
{
    root = loadLayout(config.dirUI.root + "popFrame2.json");
    label("Label_title").setText(title);
    onTap("Image_close", [this] { close(); });
    addCCNode(root);
}

UI_popFrameRed::UI_popFrameRed(const Node& content, const std::string& title)
{
    root = loadLayout(config.dirUI.root + "popFrameRed.json");
    widget("ImageView_title").setVisible(!title.empty());
    widget("ImageView_close").setVisible(!title.empty());
    label("Label_title").setText(title);
    onTap("ImageView_close", [this] { close(); });
    resetSize(content);
    addCCNode(root);
}

void UI_popFrameRed::resetSize(const Node& content)
{
    Node& panel = widget("Panel_frame");
    Node& container = widget("Panel_4628");
    // Content 700 high in a panel of 500 gives 200: the stretched parts grow by 200 and rise by
    // half of it, the parts on top rise by the full 200. Lower content gives a negative value and
    // shrinks them.
    const double more = content.size().height - panel.size().height;
    panel.setPosition(content.position());
    container.setPosition(content.position());
    for (const char* stretched : {"ImageView_edge1", "ImageView_edge3", "ImageView_base"}) {
        grow(panel.get(stretched), more);
        lift(panel.get(stretched), more / 2);
    }
    for (const char* onTop : {"ImageView_angle1", "ImageView_angle2", "ImageView_edge2"}) lift(panel.get(onTop), more);
    lift(container.get("ImageView_close"), more);
    lift(container.get("ImageView_title"), more);
}
