/*
 * Lets the leader pick one of five waiting times and passes the number of the picked row to the
 * march screen as rallyTime.
 */
#include "ui/march/rally.h"

#include "vq/lang.h"

using namespace engine;

namespace {
constexpr int times = 5;
constexpr int firstCaption = 1320;
}

UI_rally::UI_rally(const MarchTarget& target, globalData::MARCH_TYPE type)
{
    openPopup("rally.json", vq::lang::getStrByID(1319));
    for (int time = 0; time < times; ++time) {
        const std::string number = std::to_string(time);
        // The captions have consecutive ids, so row 3 shows text 1323.
        label("Label_time" + number).setText(vq::lang::getStrByID(firstCaption + time));
        onTap("Image_row" + number, [this, time] { choose(time); });
    }
    // Marks the default before any tap: chosen starts at 1, the second row.
    choose(chosen);
    onTap("Button_set", [this, target, type] {
        closeAll();
        UI_march::openMarchUI(*this, target, type, {.rallyTime = chosen});
    });
}

void UI_rally::choose(int time)
{
    chosen = time;
    for (int each = 0; each < times; ++each)
        widget<Image>("Image_check" + std::to_string(each)).setImage(config.dirUI.common + (each == time ? "check_on.png" : "check_off.png"));
}
