#pragma once

#include "obj/alliance/unionRecords.h"
#include "ui/ui.h"

// What everybody may know about an alliance. `kingdom`: whose server knows it; 0: the player's own.
class UI_unionInfo : public UI
{
public:
    explicit UI_unionInfo(std::int64_t alliance, std::int64_t kingdom = 0);

private:
    void fill(const Record& reply);

    std::int64_t alliance, kingdom;
    std::optional<UnionInfo> info;
    Members members;
};
