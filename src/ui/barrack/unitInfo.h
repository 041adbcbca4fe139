#pragma once

#include "ui/barrack/trainPopup.h"

// All that the information pop-up tells of a kind of soldiers or traps, and how some of them are dismissed.
struct UnitInfo {
    UnitTexts texts;
    std::int64_t owned = 0, upkeep = 0, power = 0, load = 0;
    std::array<int, 4> ratings{};                   // attack, defence, life, speed: 0 to 4
    std::vector<std::int64_t> attributes;           // whose bonuses it shows

    std::int64_t dismissable = 0;
    int dismissCaption = 0, askTitle = 0, askText = 0, askOK = 0;       // texts
    int operation = 0;                              // of channel 5
    Record which;                                   // its field that names the kind
    std::function<void(std::int64_t number)> dismissed;                 // the server accepted it
    ClosedWindow window{};                         // what CLOSE_WINDOW carries after every reply
};

class UnitInfoPopup : public UI
{
protected:
    explicit UnitInfoPopup(UnitInfo info);

private:
    void addRatings();
    void addBonuses();
    void dismiss();
    UnitInfo info;
    CountChooser chooser;
};
