#pragma once

#include "ui/hallOfWar/rallyDetail.h"

// An attack on a member. Until it arrives, the others can send soldiers into his city.
class UI_rallyDefenseDetail : public RallyDetail
{
public:
    explicit UI_rallyDefenseDetail(std::int64_t defender);      // nobody attacks him: the page closes

private:
    const RallyWar* rally() const override;
    void supportersKnown(const Record&) override { showButton(); }
    void joined(std::int64_t soldiers) override;
    void reinforce();
    void showButton();
    std::int64_t defender;
};
