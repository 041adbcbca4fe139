/*
 * Builds one alliance row for a list: loads the row layout, writes the record's fields into its
 * widgets by name, appends the row and hands it back so that the caller can reach its buttons.
 */
#include "ui/union/unionRow.h"

#include "config.h"
#include "engine/layout.h"
#include "engine/widgets.h"
#include "obj/alliance/unionRecords.h"
#include "ui/common/rollingText.h"
#include "ui/union/unionText.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

Ref<Node> addUnionRow(ListView& list, const UnionInfo& info)
{
    const Ref<Node> row = loadLayout(config.dirUI.root + "unionRow.json");
    const auto write = [&row](const char* name, const std::string& text) { row->get<Label>(name).setText(text); };
    row->get<Image>("Image_icon").setImage(unionIcon(info.icon));
    write("Label_name", vq::format(getStrByID(3626), info.name));
    // String 1812 fills the placeholder of string 8011, and the chairman's name follows the
    // finished text.
    write("Label_leader", vq::format(getStrByID(8011), getStrByID(1812)) + info.chairman);
    write("Label_language", getStrByID(1267) + languageName(info.language));
    write("Label_number", memberCount(info.number));
    write("Label_power", std::to_string(info.power));
    write("Label_kills", vq::format(getStrByID(1842), info.kill));
    write("Label_gift", vq::format(getStrByID(1826), info.giftLevel));
    rollText(row->get("Panel_notice"), info.notice, {255, 244, 208}, 18);
    // The row is filled before it joins the list, which then already receives its final texts.
    list.append(row);
    return row;
}
