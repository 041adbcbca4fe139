/*
 * Keeps a growing list of alliances and a window of places, counted from 1, that is moved a page
 * at a time. getFirstUnions sets the window that the other two turns move. An empty optional asks
 * for more rows; an empty page means there is nothing to show.
 */
#include "obj/alliance/unionManager.h"

void UnionManager::insertUnion(UnionInfo info)
{
    info.index = count() + 1;
    unionList.push_back(std::move(info));
}

std::optional<UnionManager::Page> UnionManager::getData(int turn)
{
    switch (turn) {
    case FIRST: return getFirstUnions();
    case PREVIOUS: return getPreUnions();
    case NEXT: return getNextUnions();
    default: return Page();
    }
}

std::optional<UnionManager::Page> UnionManager::getFirstUnions()
{
    if (interval <= 0 || unionList.empty()) return Page();
    indexBegin = 1;
    indexEnd = interval;
    if (indexEnd > count()) {
        if (!allData) return {};
        indexEnd = count();
    }
    return page();
}

std::optional<UnionManager::Page> UnionManager::getNextUnions()
{
    if (interval <= 0 || unionList.empty()) return Page();
    if (indexEnd + interval > count()) {
        // Leaves before the window changes, so the same turn can be repeated after loading.
        if (!allData) return {};
        indexEnd = count();
    } else {
        indexEnd += interval;
    }
    // With 25 entries, 10 a page, 11 to 20 becomes 21 to 25; another turn stays there, as 31 is
    // past the end.
    if (indexBegin + interval <= count()) indexBegin += interval;
    return page();
}

std::optional<UnionManager::Page> UnionManager::getPreUnions()
{
    if (interval <= 0 || unionList.empty()) return Page();
    indexBegin = std::max(1, indexBegin - interval);
    // Reckoned from the start, because the last page may be short.
    indexEnd = std::min(count(), indexBegin + interval - 1);
    return page();
}

UnionManager::Page UnionManager::page() const
{
    const int begin = std::max(1, indexBegin);
    const int end = std::min(count(), indexEnd);
    return begin > end ? Page() : Page(unionList.begin() + begin - 1, unionList.begin() + end);
}

const UnionInfo* UnionManager::getUnionInfoByIndex(int index) const
{
    return index >= 1 && index <= count() ? &unionList[static_cast<std::size_t>(index - 1)] : nullptr;
}

int UnionManager::getCurPage() const
{
    // Rounds up: an end of 25 is page 3.
    return interval > 0 ? (indexEnd + interval - 1) / interval : 0;
}

void UnionManager::clearData()
{
    unionList.clear();
    allData = false;
    indexBegin = indexEnd = 0;
}
