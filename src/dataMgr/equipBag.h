#pragma once

#include "dataMgr/dataMgr.h"

#include <array>
#include <map>
#include <vector>

// A piece of equipment.
struct Equip {
    std::int64_t sid = 0;                   // its design
    std::int64_t id = 0;
    int lv = 1;                             // quality from 1, the position in the design's lists of values
    std::array<std::int64_t, 3> gems{};     // by socket, 0 empty
    bool equipedFlag = false;

    bool isEquiped() const { return equipedFlag; }
};

// The player's equipment and what of it the hero wears. Keep the ids of pieces: every heart may bring a new list.
class EquipBag : public DataMgr
{
public:
    struct EquipType {
        enum Kind : int { WEAPON = 1, HEAD, CHEST, ACCESSORY, FOOT };
    };

    void init() override;
    void initData(const Record& reply) override;
    void syncData(const Record& heart) override;

    static Equip parse(const Record& row);  // [sid, id, quality from 0, gems]
    void addEquip(const Record& row);       // a piece that is there already stays as it is
    bool destory(std::int64_t id);          // false: there is none
    int getSize() const { return size; }
    static int getMaxSize() { return maxSize; }
    void extendSize(int n);

    const std::vector<Equip>& getEquips() const { return equips; }
    std::vector<const Equip*> getEquipsByType(int kind) const;
    Equip* getEquipById(std::int64_t id);   // the gem screens change its gems
    std::map<int, const Equip*> getEquips_equiped() const;                 // by wearing position, 1 to 7
    const std::map<int, std::int64_t>& getWornIds() const { return worn; }
    void equipEquip(int position, std::int64_t id);
    void unequipEquip(int position);

private:
    static constexpr int firstSize = 12, maxSize = 24;
    void wear(const Record& ids);
    void markWorn();

    int size = firstSize;
    std::vector<Equip> equips;
    std::map<int, std::int64_t> worn;       // piece by position; never one that the bag lacks
};

template <> struct vq::ParamOf<MSG::EQUIPMENT_CHANGE> : vq::Carries<> {};
