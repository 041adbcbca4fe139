/*
 * Fills the mail page of a battle from the mail's annex. The outcome and the two parties are read
 * first, and from them follows which side the reader was on and whether that side won. The page is
 * then built from top to bottom, so the order of the calls is the order on screen. Two buttons
 * lead on, one to the losses by type, which needs no request, the other to the bouts, which the
 * server has to send.
 */
#include "config.h"
#include "player.h"
#include "playerData/battleParty.h"
#include "playerData/placeText.h"
#include "ui/common/playerInfo.h"
#include "ui/mail/battleDetail.h"
#include "ui/mail/mailContent.h"
#include "ui/mail/mailViews.h"
#include "ui/msgBox/msgBox.h"
#include "vq/common.h"
#include "vq/lang.h"
#include "vq/text.h"

using vq::lang::getStrByID;

namespace {

constexpr int troops = 7612, wounded = 7613, dead = 7614, survivors = 7615;

void showResources(MailPage& page, bool won)
{
    struct Line { int name; const char* icon; };
    // The order is that of the annex, where place 0 holds the outcome: silver is read from place 1
    // and mine, the last, from place 5.
    constexpr Line lines[] = {{6307, "silver.png"}, {6305, "food.png"}, {6303, "wood.png"}, {6302, "rock.png"}, {6304, "mine.png"}};
    page.setColumns({});
    page.heading({getStrByID(7604), getStrByID(7606)});
    for (std::size_t i = 0; i < std::size(lines); ++i) {
        const std::int64_t amount = vq::num(page.annex, i + 1);
        // The same amounts serve both sides: a gain with a plus sign for the winner, a taken
        // amount for the loser.
        page.row({{getStrByID(lines[i].name), lines[i].icon}, won ? TableCell("+" + std::to_string(amount)) : TableCell::taken(amount)});
    }
}

MailPage::Side half(MailPage& page, const BattleParty& party, bool isOpponent)
{
    constexpr int longestName = 8;
    MailPage::Side side{config.dirUI.headPicture(party.head), vq::common::omitString(party.fullName(), longestName), placeText(party.position),
                        getStrByID(5119) + " -" + std::to_string(party.powerLoss), {}, {}};
    // Only the opponent's picture and place react to a tap. The handlers copy id, kingdom and
    // position, because the party is gone once the page has been built.
    if (isOpponent) {
        side.onPicture = [&reader = page.reader, id = party.id, kingdom = vq::num(party.position, 0)] {
            reader.addUI(make<UI_playerInfo>(id, kingdom));
        };
        side.onPlace = [position = party.position] { visit(position, kingdomMap::AT_ONCE); };
    }
    return side;
}

void showTroops(MailPage& page, const BattleParty& party, bool isViewer, bool isDefender)
{
    constexpr int longestName = 11;
    page.setColumns({});
    page.title(getStrByID(isViewer ? 7610 : 7611));
    page.heading({getStrByID(troops), getStrByID(wounded), getStrByID(dead), getStrByID(survivors)});
    page.row({party.troops, party.wounded, party.lost(), party.left()});
    if (isDefender) {
        page.heading({getStrByID(7617), getStrByID(7618), getStrByID(survivors)});
        page.row({party.traps, party.trapsLost, party.traps - party.trapsLost});
    }
    // The hero's row needs exactly three values; with any other number it is left out.
    if (party.hero.size() == 3)
        page.row({getStrByID(7619) + vq::common::omitString(vq::text(party.hero, 0), longestName),
                  vq::format(getStrByID(2017), vq::num(party.hero, 1)), getStrByID(7621) + " +" + vq::text(party.hero, 2)});
    // The last section is for the reader's own part in the battle. It comes as total and
    // remainder, so 100 and 70 give 30 dead.
    if (!isViewer || party.own.empty()) return;
    const std::int64_t all = vq::num(party.own, 0), left = vq::num(party.own, 1);
    page.section(getStrByID(129505));
    page.heading({getStrByID(troops), getStrByID(dead), getStrByID(survivors)});
    page.row({all, all - left, left});
}

void replay(UI_mailContent& reader, Node* button, const BattleParty& attacker, const BattleParty& defender, std::int64_t mail)
{
    constexpr int mailChannel = 10, film = 9;
    // With neither troops nor traps on the defender's side, a message takes the place of the
    // request.
    if (defender.troops == 0 && defender.traps == 0) return UI_msgBox::tell(reader, 6034, 7624);
    // The parties are copied into the callback, as the reply comes after this function has
    // returned.
    reader.operate(button, mailChannel, film, {{"id", mail}, {"mailtype", BATTLE}}, [&reader, attacker, defender](const Record& reply) {
        reader.addModalUI(make<UI_battleResult>(attacker.name, attacker.head, defender.name, defender.head, reply));
    });
}

}  // namespace

void battleReport(MailPage& page)
{
    enum Place : std::size_t { OUTCOME = 0, ATTACKER = 6, DEFENDER };
    const BattleParty attacker(vq::at(page.annex, ATTACKER)), defender(vq::at(page.annex, DEFENDER));
    // A reader who is not the attacker is treated as the defender.
    const bool attacked = attacker.id == player.getID();
    // Outcome 0 is a victory of the attacker. For the attacker 0 gives true; for the defender 0
    // gives false and 1 gives true.
    const bool won = attacked == (vq::num(page.annex, OUTCOME) == 0);

    page.title(getStrByID(won ? 7601 : 7602));
    page.sides(half(page, attacker, !attacked), half(page, defender, attacked));
    showResources(page, won);
    page.heading({getStrByID(7609), getStrByID(7608)});
    // The defender's figure includes traps: 40 soldiers and 10 traps make 50.
    page.row({attacker.lost(), defender.lost() + defender.trapsLost});
    showTroops(page, attacker, attacked, false);
    showTroops(page, defender, !attacked, true);

    UI_mailContent& reader = page.reader;
    page.button(getStrByID(7622), [&reader, attacker, defender] { reader.addModalUI(make<UI_battleDetail>(attacker, defender)); });
    page.button(getStrByID(7623), [&reader, attacker, defender, id = page.mail.id] {
        // Looked up at the tap by a name that goes with the second button added here, so the order
        // of the two button calls matters.
        replay(reader, reader.findWidget("Button_foot2"), attacker, defender, id);
    });
}
