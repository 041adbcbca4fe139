#pragma once

#include "vq/record.h"

#include <string>

// An own army of 30, on its way from the city to (130, 440). `changes`: values by position.
inline Record armyRow(std::int64_t id, std::int64_t start, std::int64_t end, const Record& changes = Record::object())
{
    Record row = {id, 10001, 100, 400, 130, 440, start, end, 600, 0, "", 0, 0, 0, 10, 20, 0, 0, "", 0, 0, "1001", "Aldric", 0, 0, 0, 1};
    for (const auto& [position, value] : changes.items()) row[std::stoul(position)] = value;
    return row;
}
