#pragma once

#include "server/feature.h"
#include "server/ruleTable.h"

namespace standIn {

// What the use of an item brings (channel 14), and the tongs that take gems out of equipment.
class Items : public Feature
{
public:
    explicit Items(const Surroundings& with);
    void addTo(Record& login) const override;
    void furnish() override;

private:
    Record use(const Record& operation);
    void apply(const ItemRow& item, const Record& operation, Record& reply);
    void grant(const ItemRow& item, Record& reply);
    void openBox(const ItemRow& item, Record& reply);
    void startState(const ItemRow& item, Record& reply);
    void applyByBlock(const ItemRow& item, const Record& operation, Record& reply);
    Record bonusRows() const;
    Record removeGem(const Record& operation);

    CityRecord& city;
    Works& works;
    RuleTable<ItemRow> items{"Item"};
    RuleTable<GemRow> gems{"Gem"};
    RuleTable<EquipMaterialRow> materials{"EquipmentMaterial"};
    RuleTable<VipRow> vip{"Vip"};
    std::size_t opened = 0;                         // boxes so far: each holds something else
};

}  // namespace standIn
