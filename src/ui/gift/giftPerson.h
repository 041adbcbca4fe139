#pragma once

#include "ui/gift/giftState.h"
#include "ui/ui.h"

#include <set>

// Every gift that the player can collect, what can be taken now on top: first those of the alliance, then the others by
// groups.
class UI_giftPerson : public UI
{
public:
    UI_giftPerson();
    void heartbeat(double dt) override;

private:
    using StateFn = std::function<GiftState()>;
    struct Row {
        Ref<Node> node;
        StateFn state;
    };
    void setUnionGift();
    void setOtherGift();
    Row makeRow(const StateFn& state, std::function<void(Node& button)> press);
    void addDays(Node& row);
    void showDay(Node& cell, int day);
    void takeDay(Node& button, const std::string& reward);
    void addContents(Node& row);
    void openUnion(Node& button, std::int64_t gift);
    void takeUpgrade(Node& button);

    Ref<Node> rowPattern, dayPattern, thingPattern;
    std::vector<Row> rows;                          // as the list has them
    std::size_t unionGiftNum = 0;                   // how many of them are the alliance's
    std::set<std::int64_t> sidTbl;                  // the alliance's gifts that have had a row
};
