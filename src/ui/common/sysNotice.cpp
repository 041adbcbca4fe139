/*
 * Asks the server for announcements and, if the answer holds some, lays a modal board with one row
 * for each over the current scene. show() sends the request; its reply makes the board, whose
 * constructor clones the row pattern and lets fill set texts, colours and height.
 */
#include "ui/common/sysNotice.h"

#include "game.h"
#include "scene/scene.h"

using namespace engine;

namespace {

constexpr double lineHeight = 25;

// Red, green, blue; anything else leaves the layout's colour.
void setColour(Label& label, const Record& rgb)
{
    if (!rgb.is_array() || rgb.size() < 3) return;
    // A part out of range is clamped, so 300 counts as 255 and -5 as 0.
    const auto part = [&](std::size_t i) { return static_cast<std::uint8_t>(std::clamp<std::int64_t>(vq::num(rgb, i), 0, 255)); };
    label.setTextColor({part(0), part(1), part(2)});
}

}  // namespace

void UI_sysNotice::show()
{
    vq::sendOperation(30, 1, {}, [](const Record& reply) {
        constexpr int aboveOtherDialogs = 999;
        const Record& announcements = vq::at(reply, "anounce");
        // A reply without a result counts as -1 and so as a failure.
        if (vq::num(reply, "result", -1) != 0 || !announcements.is_array() || announcements.empty()) return;
        if (const Ref<Scene> scene = game.curScene) scene->addModalUI(make<UI_sysNotice>(announcements), aboveOtherDialogs);
    });
}

UI_sysNotice::UI_sysNotice(const Record& announcements)
{
    openPlain("sysNotice.json");
    onTap("Button_ok", [this] { close(); });
    const Ref<Node> pattern = list("ListView_notices").takeTemplate("Panel_notice");
    for (const Record& announcement : announcements) {
        const Ref<Node> row = pattern->clone();
        fill(*row, announcement);
        list("ListView_notices").append(row);
    }
}

void UI_sysNotice::fill(Node& row, const Record& announcement)
{
    for (const auto& [name, field] : {std::pair("Label_title", "title"), {"Label_little", "littletitle"}, {"Label_text", "context"}}) {
        auto& label = row.get<Label>(name);
        label.setText(vq::text(announcement, field));
        setColour(label, vq::at(announcement, std::string(field) + "color"));
    }
    // The layout's height counts for one line: three lines make 2 * 25 = 50 more, one line makes
    // 0.
    const double more = (row.get<Label>("Label_text").lineCount() - 1) * lineHeight;
    if (more <= 0) return;
    row.setSize(row.size().width, row.size().height + more);
    row.children().front()->setPosition(0, more);              // the further lines run down from there
}
