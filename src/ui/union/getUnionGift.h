#pragma once

#include "ui/ui.h"

#include <map>

struct UnionGift;

// The gifts that the alliance has earned for the player. Opening one also raises the alliance's gift level.
class UI_getUnionGift : public UI
{
public:
    UI_getUnionGift();
    void heartbeat(double dt) override;

private:
    struct Row {
        Ref<Node> node;
        bool claimable = false;                 // as it was when the row was made: the server decides
    };
    void showLevel();
    void addNewGifts();
    Row makeRow(const UnionGift& gift);
    void showTimes();
    void open(std::int64_t gift);
    void clear(std::int64_t gift);
    void clearAll();
    void remove(std::int64_t gift);
    std::map<std::int64_t, Row> rows;           // by gift
    Ref<Node> pattern;
};
