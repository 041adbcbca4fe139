#pragma once

#include "playerData/orders.h"
#include "ui/common/countChooser.h"
#include "ui/ui.h"

// How the game speaks of a kind of soldiers or traps.
struct UnitTexts {
    std::string name, picture;                      // picture: whole path
    std::string type, strong, weak;                 // whole lines
};
UnitTexts soldierTexts(int type);                   // at the tier that the player has
std::string typeNames(const std::vector<std::int64_t>& types);  // "Archers, Cavalry"

// Base of the pop-ups that order soldiers or traps, or choose wounded ones: how many of one kind, against resources, time
// and diamonds. What they cost is read at opening.
class TrainPopup : public UI
{
protected:
    TrainPopup(const UnitTexts& texts, int startCaption, int nowCaption);
    // From the constructor of the pop-up itself; opens with that share of the maximum.
    void chooseUpTo(const OrderLimit& limit, int percent = 100);

    virtual Costs costs(std::int64_t count) const = 0;
    virtual std::int64_t seconds(std::int64_t count) const = 0;
    virtual Costs stocks() const { return playerStocks(); }
    virtual void refresh();                                             // another count
    virtual void start() = 0;                                           // the button with the time
    virtual void finishNow() {}                                         // the one with the price

    std::int64_t price() const { return diamonds; }

    CountChooser chooser;

private:
    Ref<Node> shine;                                // on the start button
    std::int64_t diamonds = 0;
};

enum class ClosedWindow { SOLDIERS = 1, TRAPS };       // dismissal
template <> struct vq::ParamOf<MSG::CLOSE_WINDOW> : vq::Carries<ClosedWindow> {};
