#pragma once

#include "ui/ui.h"

struct BattleSide;

// What a campaign fight brought. It lies over the fight's replay, which it closes with itself.
class FightResult : public UI
{
public:
    void onRemove() override;

protected:
    // `reply` as the campaign's manager hands it on.
    FightResult(const Record& reply, const BattleSide& attackerInfo, Ref<UI> replay, bool won);

private:
    Ref<UI> replay;
};

class UI_copyWin : public FightResult
{
public:
    UI_copyWin(const Record& reply, const BattleSide& attackerInfo, Ref<UI> replay) : FightResult(reply, attackerInfo, replay, true) {}
};

class UI_copyFail : public FightResult
{
public:
    UI_copyFail(const Record& reply, const BattleSide& attackerInfo, Ref<UI> replay) : FightResult(reply, attackerInfo, replay, false) {}
};
