#pragma once

#include "ui/common/tabs.h"
#include "ui/union/findUnion.h"
#include "ui/union/unionHome.h"

// The alliance that the tutorial makes up: the player joins it, and it greets him with its home page. Nothing of it comes from
// the server, and nothing is sent.
class UI_guideUnionJoin : public UI
{
public:
    UI_guideUnionJoin();

private:
    Tabs tabs{"Button_tab", UI_findUnion::INVITATIONS, UI_findUnion::JOIN};
};

class UI_guideUnionMain : public UnionHome
{
public:
    UI_guideUnionMain();

private:
    void openTile(Tile tile) override;
};

// Founds a real alliance, as always; who rather joins one is led back to the tutorial's.
class UI_guideUnionCreate : public UI_findUnion
{
public:
    UI_guideUnionCreate();
};

// An ally of it wants help with a building.
class UI_guideUnionHelp : public UI
{
public:
    UI_guideUnionHelp();
};

// Soldiers for the city on the tutorial's battlefield.
class UI_guideReinforce : public UI
{
public:
    UI_guideReinforce();
};
