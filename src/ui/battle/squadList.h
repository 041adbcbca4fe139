#pragma once

#include "engine/widgets.h"

#include <cstdint>
#include <string>
#include <vector>

// What is left of each squad of one side. Whoever fights first stands nearest to the field.
class SquadList
{
public:
    struct Squad {
        std::string name;
        std::int64_t full;
    };
    SquadList(engine::Node& panel, const engine::Node& rowTemplate, const std::vector<Squad>& squads, bool downward);

    void select(std::size_t place);             // in fighting order
    void show(std::size_t place, std::int64_t left);

private:
    std::vector<Squad> squads;
    std::vector<engine::Ref<engine::Node>> rows;
    engine::Node* mark;                         // blinks at the selected row
};
