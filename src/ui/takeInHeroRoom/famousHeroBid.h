#pragma once

#include "ui/ui.h"
#include "vq/uiHelper.h"

struct HeroRow;

// What the auction asks and sends. Boxes and replies go on without the screen that asked.
namespace famousHeroBid {
void askTwice(UI& asking, const std::string& question, std::function<void()> agreed);      // diamonds are spent
void take(UI& asking, const HeroRow& hero, std::int64_t price);     // he comes at once
void bid(UI& asking, const HeroRow& hero, std::int64_t price, const std::string& thanks);
}

// Asks for an amount of diamonds. It can be confirmed once a whole number has been entered, at most what the player has.
class AmountBox : public UI
{
protected:
    AmountBox(const HeroRow& hero, const std::string& limit, const std::string& introduction);
    virtual void confirmed(std::int64_t amount) = 0;
    void takeInstead(std::int64_t price);           // it is enough to have him at once
    void refuse(int text);                          // and stays open
    const HeroRow& hero;

private:
    void edited();
    Ref<vq::uiHelper::EditboxCtrl> field;
    std::int64_t amount = 0;
};

class UI_famousHeroAuctionInputBox : public AmountBox        // the first bid
{
public:
    explicit UI_famousHeroAuctionInputBox(const HeroRow& hero);

private:
    void confirmed(std::int64_t amount) override;
};

class UI_famousHeroAddAuctionInputBox : public AmountBox     // more on top of it
{
public:
    UI_famousHeroAddAuctionInputBox(const HeroRow& hero, std::int64_t standing);

private:
    void confirmed(std::int64_t amount) override;
    std::int64_t standing;
};
