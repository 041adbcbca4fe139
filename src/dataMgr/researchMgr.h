#pragma once

#include "dataMgr/dataMgr.h"

#include <vector>

struct ResearchRow;

// What has been learned. A research sid is id x 100 + level.
class ResearchMgr : public DataMgr
{
public:
    void init() override { learned.clear(); }
    void initData(const Record& reply) override;
    void syncData(const Record& heart) override;

    int getResearchLv(std::int64_t id) const;                           // 0: not learned
    const ResearchRow* getResearchCurLvInfo(std::int64_t id) const;     // not learned: the first level's row
    const ResearchRow* getResearchNextLvInfo(std::int64_t id) const;    // none: at its highest level
    int getResearchMaxLv(std::int64_t id) const;
    bool isTechResearch(std::int64_t sid) const;                        // learned at this level or a higher one
    void addResearch(std::int64_t sid);                                 // in place of its lower level
    std::int64_t getAttrAddn(std::int64_t attribute) const;

private:
    std::vector<std::int64_t> learned;                                  // sids, one an id
};
