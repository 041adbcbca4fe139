#pragma once

#include "dataMgr/dataMgr.h"
#include "engine/object.h"
#include "obj/building.h"

#include <vector>

class BuildingObj;

// The city's buildings, and whether another construction may begin. The records it hands out are valid until the next
// change: keep area and plot, not pointers.
class BuildingMgr : public DataMgr
{
public:
    using List = std::vector<const BuildingRecord*>;

    void init() override;
    void initData(const Record& reply) override;
    void syncData(const Record& heart) override;

    List getBuildings(int area) const;
    List getBuildingsBySid(std::int64_t kind) const;                // in the order in which they were added
    const BuildingRecord* getMaxLvBuildingBySid(std::int64_t kind) const;
    int getBuildingMaxLvBySid(std::int64_t kind) const;             // 0: none
    int getBuildingNumBySid(std::int64_t kind) const;
    const BuildingRecord* getBuildingByBsid(int area, std::int64_t plot) const;
    engine::Ref<BuildingObj> getBuildingObjBySid(std::int64_t kind) const;

    void addBuilding(const BuildingRecord& building);               // in place of what stood on the plot
    void build(const BuildingRecord& building);                     // the server accepted it: it stands at once
    void demolish(int area, std::int64_t plot);                     // the city shows it; an empty plot stays as it is
    void removeBuilding(int area, std::int64_t plot);

    bool getBuildingFlag() const { return mayBuild; }
    void setBuildingFlag(bool flag);

private:
    BuildingRecord* find(int area, std::int64_t plot);
    void removeMissing(int area, const Record& rows);
    void raise(int area, const Record& rows);

    std::vector<BuildingRecord> buildings;
    bool mayBuild = true;
};

template <> struct vq::ParamOf<MSG::BUILDING_FLAG> : vq::Carries<bool> {};
