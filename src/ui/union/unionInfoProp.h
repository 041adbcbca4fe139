#pragma once

#include "obj/alliance/unionRecords.h"
#include "ui/ui.h"

// An alliance's members by their power, and its deeds. `kingdom`: whose server knows it; 0: the player's own.
class UI_unionInfoProp : public UI
{
public:
    UI_unionInfoProp(std::int64_t alliance, const Members& members, std::int64_t kingdom = 0);

private:
    void fill(const UnionDetailInfo& deeds);
    std::vector<Member> ranking;
};
