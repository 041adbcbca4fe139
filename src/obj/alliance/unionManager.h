#pragma once

#include "obj/alliance/unionRecords.h"

// Turns the pages of a list of alliances that is loaded piece by piece.
class UnionManager
{
public:
    using Page = std::vector<UnionInfo>;
    enum Turn { FIRST = 1, PREVIOUS, NEXT };

    void setInterval(int n) { interval = n; }       // alliances on a page
    void insertUnion(UnionInfo info);
    void setAllData(bool flag) { allData = flag; }  // the server has no more
    std::optional<Page> getData(int turn);          // nothing: load more first, then ask again
    std::optional<Page> getFirstUnions();
    std::optional<Page> getPreUnions();
    std::optional<Page> getNextUnions();
    std::int64_t getLastID() const { return unionList.empty() ? 0 : unionList.back().id; }
    const UnionInfo* getUnionInfoByIndex(int index) const;
    int getCurPage() const;
    void clearData();

private:
    int count() const { return static_cast<int>(unionList.size()); }
    Page page() const;

    std::vector<UnionInfo> unionList;
    bool allData = false;
    int interval = 10;
    int indexBegin = 0, indexEnd = 0;               // of the page shown last, from 1
};
