#pragma once

#include "engine/services.h"
#include "vq/gameData.h"
#include "vq/tables/columns.h"

#include <optional>
#include <string>
#include <utility>

namespace standIn {

// A table as the game's files have it, read at its first use: the client has found its files by then.
template <class Row> class RuleTable
{
public:
    explicit RuleTable(std::string name_) : name(std::move(name_)) {}
    const Table<Row>* operator->() const { return &**this; }
    const Table<Row>& operator*() const
    {
        const std::string path = "data/" + name + ".tab";
        if (!table) table.emplace(name, vq::readRows<Row>(engine::readFile(path).value_or(""), path));
        return *table;
    }

private:
    std::string name;
    mutable std::optional<Table<Row>> table;
};

}  // namespace standIn
