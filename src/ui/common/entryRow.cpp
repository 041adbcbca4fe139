/*
 * Builds one line from its layout and appends it to a list.
 */
#include "ui/common/entryRow.h"

#include "config.h"
#include "engine/layout.h"
#include "engine/widgets.h"

using namespace engine;

Ref<Node> addEntryRow(ListView& list, const std::string& icon, const std::string& text, bool leadsOn)
{
    const Ref<Node> row = loadLayout(config.dirUI.root + "entryRow.json");
    row->get("Image_icon").setVisible(!icon.empty());
    // Skipped for an empty name, which would leave just the folder as the path.
    if (!icon.empty()) row->get<Image>("Image_icon").setImage(config.dirUI.common + icon);
    row->get<Label>("Label_text").setText(text);
    row->get("Image_arrow").setVisible(leadsOn);
    // A line that leads nowhere loses both its arrow and its touch.
    row->get("Image_bg").setTouchEnabled(leadsOn);
    list.append(row);
    return row;
}
