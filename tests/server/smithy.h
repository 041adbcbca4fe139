#pragma once

#include "server/feature.h"
#include "server/ruleTable.h"

namespace standIn {

// The smithy (channel 7): equipment of materials, better gems and materials of four equal ones, gems in sockets.
class Smithy : public Feature
{
public:
    explicit Smithy(const Surroundings& with);
    void furnish() override;

private:
    Record forge(const Record& operation, bool atOnce);
    template <class Row> Record combine(const Record& operation, const RuleTable<Row>& table);
    Record embed(const Record& operation);
    Record takeApart(const Record& operation);
    Record* piece(const Record& operation);         // [sid, id, quality from 0, gems]; none: nullptr
    void add(std::int64_t design, std::int64_t id, std::int64_t quality);

    CityRecord& city;
    Works& works;
    RuleTable<EquipRow> designs{"Equipment"};
    RuleTable<ForgeRow> forges{"B_forge"};
    RuleTable<GemRow> gems{"Gem"};
    RuleTable<EquipMaterialRow> materials{"EquipmentMaterial"};
    std::int64_t lastPiece = 76;
};

}  // namespace standIn
