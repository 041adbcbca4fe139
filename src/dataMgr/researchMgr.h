#pragma once

#include "dataMgr/dataMgr.h"

#include <vector>

struct ResearchRow;

// What has been learned. A research sid is id x 100 + level.
class ResearchMgr : public DataMgr
{
public:
    void init() override { *this = {}; }
    void initData(const Record& reply) override;
    void syncData(const Record& heart) override;

    const std::vector<std::int64_t>& getLearned() const { return learned; }
    int getResearchLv(std::int64_t id) const;                           // 0: not learned
    const ResearchRow* getResearchCurLvInfo(std::int64_t id) const;     // not learned: the first level's row
    const ResearchRow* getResearchNextLvInfo(std::int64_t id) const;    // none: at its highest level
    int getResearchMaxLv(std::int64_t id) const;
    bool isTechResearch(std::int64_t sid) const;                        // learned at this level or a higher one
    void addResearch(std::int64_t sid);                                 // in place of its lower level
    void timeIsUp(std::int64_t sid);                                    // the server has yet to say that it is learned
    bool isOnItsWay(std::int64_t id) const { return due != 0 && due / levels == id; }
    std::int64_t getAttrAddn(std::int64_t attribute) const;

private:
    static constexpr std::int64_t levels = 100;
    std::vector<std::int64_t> learned;                                  // sids, one an id
    std::int64_t due = 0;                                               // the sid whose time is up
};
