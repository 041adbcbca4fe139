#pragma once

#include "playerData/goods.h"
#include "ui/common/cellRows.h"

#include <functional>
#include <string>
#include <vector>

// Frame, picture and name of a gem or material on any node that has a place for them. None: the place is empty.
void showGood(engine::Node& place, const Good& good);

// The gems or materials that the player owns, as cells of a list. One can be chosen: a light runs around it.
class GoodsCells
{
public:
    using Wire = std::function<void(engine::Node& cell, std::int64_t sid)>;     // makes a new cell answer to taps
    GoodsCells(engine::ListView& list, Wire wire, const std::string& layout = "goodsCell.json", int perRow = 3);

    void show(Goods kind);
    void setCount(std::int64_t sid, std::int64_t count);    // what is left of it; nothing: greyed
    void choose(std::int64_t sid);                          // 0: none

private:
    CellRows rows;
    Wire wire;
    std::vector<engine::Node*> cells;                       // each with its sid as tag
};
