/*
 * Two popups about one battle, both filled completely while they are constructed. The first sets
 * out the losses of the two parties, type by type, from data the caller already has. The second
 * reads a film from a server reply and tells it as one sentence for each bout, with the winner at
 * the end.
 */
#include "ui/mail/battleDetail.h"

#include "game.h"
#include "playerData/battleFilm.h"
#include "playerData/battleParty.h"
#include "vq/lang.h"
#include "vq/text.h"

using engine::Align;
using engine::Image;
using vq::lang::getStrByID;

// --- the losses

UI_battleDetail::UI_battleDetail(const BattleParty& attacker, const BattleParty& defender)
{
    openPopup("battleDetail.json", getStrByID(7622));
    TableRows rows(list("ListView_detail"));
    // The kills of one side are the losses of the other, so each table gets its own party and the
    // opponent's lost().
    show(rows, 7631, attacker, defender.lost());
    // Destroyed traps are the attacker's doing and therefore follow his table.
    rows.row({vq::format(getStrByID(7636), attacker.name, defender.trapsLost)});
    show(rows, 7632, defender, attacker.lost());
}

void UI_battleDetail::show(TableRows& rows, int title, const BattleParty& party, std::int64_t kills)
{
    rows.setColumns({});
    rows.title(getStrByID(title) + ": " + party.fullName());
    rows.heading({getStrByID(7633), getStrByID(7615), getStrByID(7634)});
    // One index serves both lists, so leftByType must be at least as long as lostByType. The names
    // of the types start at text 1001: index 0 gives 1001, index 3 gives 1004.
    for (std::size_t type = 0; type < party.lostByType.size(); ++type)
        rows.row({getStrByID(1001 + static_cast<int>(type)), party.leftByType[type], party.lostByType[type]});
    rows.row({vq::format(getStrByID(7635), party.name, kills)});
}

// --- the bouts

UI_battleResult::UI_battleResult(const std::string& attacker, std::int64_t attackerHead, const std::string& defender,
                                 std::int64_t defenderHead, const Record& reply)
{
    openPopup("battleResult.json", getStrByID(7623));
    label("Label_attacker").setText(attacker);
    label("Label_defender").setText(defender);
    widget<Image>("Image_attacker").setImage(config.dirUI.headPicture(attackerHead));
    widget<Image>("Image_defender").setImage(config.dirUI.headPicture(defenderHead));

    const BattleFilm film = readFilm(vq::at(reply, "film"));
    TableRows rows(list("ListView_bouts"));
    rows.setColumns({{1, Align::left}});
    for (const BattleBout& bout : film.bouts) {
        const BattleSquad &attacks = bout.attacker, &defends = bout.defender;
        const std::string attackers = kindOf(attacks), defenders = kindOf(defends);
        // Text 7637 takes twelve values: name, count and kind for each side, then name, loss and
        // kind for each side.
        rows.row({vq::format(getStrByID(7637), attacker, attacks.count, attackers, defender, defends.count, defenders, attacker, attacks.loss,
                             attackers, defender, defends.loss, defenders)});
    }
    rows.row({vq::format(getStrByID(7638), film.attackerWon ? attacker : defender)}, true);
}
