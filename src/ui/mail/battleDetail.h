#pragma once

#include "ui/common/tableRows.h"
#include "ui/ui.h"

struct BattleParty;

// What became of each type of soldiers, on both sides.
class UI_battleDetail : public UI
{
public:
    UI_battleDetail(const BattleParty& attacker, const BattleParty& defender);

private:
    static void show(TableRows& rows, int title, const BattleParty& party, std::int64_t kills);
};

// A battle told bout by bout.
class UI_battleResult : public UI
{
public:
    UI_battleResult(const std::string& attacker, std::int64_t attackerHead, const std::string& defender, std::int64_t defenderHead,
                    const Record& reply);
};
