#pragma once

#include "ui/hallOfWar/rallyDetail.h"

// An attack that a member leads. Its open places take soldiers; more places cost an item each.
class UI_rallyWarDetail : public RallyDetail
{
public:
    explicit UI_rallyWarDetail(std::int64_t rally);     // one that is over: the page closes

private:
    const RallyWar* rally() const override;
    void supportersKnown(const Record& reply) override;
    void showFreePlace(Node& row, int place) override;
    void joined(std::int64_t soldiers) override;
    void join();
    void askToUnlock(Node& button);
    void unlock(std::int64_t leader, Node& button);     // a place in his rally
    std::int64_t id, places = 0;                        // open and taken ones
};

// Another member's rally: does the new place open there, or in the player's own rally?
class UI_unlockWarSlot : public UI
{
public:
    UI_unlockWarSlot(std::int64_t leader, std::function<void(std::int64_t leader)> chosen);
};
