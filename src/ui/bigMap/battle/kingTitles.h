#pragma once

#include "ui/bigMap/battle/fortressScreen.h"

// The king of a fortress and the titles that he grants. He grants them here, at the fortress of his home.
class UI_fortressMgr : public FortressScreen
{
public:
    explicit UI_fortressMgr(const ServerMgr::WorldPosition& place);

private:
    void show() override;
    void showKing();
    void showTitle(Node& row, const KingBattle::Title& title);
    void granted(int index);
    Ref<Node> pattern;                              // of a row
};

// Asks the king who shall bear a title.
class UI_titleGrant : public UI
{
public:
    explicit UI_titleGrant(std::int64_t title);
};
