#pragma once

#include "obj/alliance/unionRecords.h"
#include "ui/ui.h"

// Asks a lord who never was in an alliance whether he wants to join or to found one.
class UI_guideAddAlliance : public UI
{
public:
    UI_guideAddAlliance();
};

// Alliances that the server recommends, to be joined with a tap.
class UI_unionJoinDiamond : public UI
{
public:
    UI_unionJoinDiamond();

private:
    void refreshShow();
    void addOneUnion(const UnionInfo& alliance);
    void join(const UnionInfo& alliance, Node& button);

    std::vector<UnionInfo> alliances;
};
