/*
 * Plays battle films on UI_battle and checks squads, loss labels, music and the report of the end.
 * A film holds two sides, their armies as pairs of soldier id and number, and bouts that give what
 * is left of the two squads fighting. open() shows such a film and counts the calls of its
 * callback in `ends`; the tests then move the clock through step(), counts() or stepUntil(). As
 * one test may open several battles, open() resets the count but logs in only once.
 */
#include "clientTest.h"
#include "scene/scene.h"
#include "ui/battle/battle.h"

#include <SDL_mixer.h>

using testing::ElementsAre;

namespace {

// A city whose player watches battles.
class BattleTest : public ClientTest
{
protected:
    using Texts = std::vector<std::string>;

    void open(const Record& attackers, int traps, const Record& defenders, const Record& bouts, int win = 0)
    {
        // The traps fight before the defender's army: with 80 traps and the bouts {220, 0} and
        // {40, 0}, the first uses up the traps and the second the soldiers.
        open({{"win", win}, {"film", {{1, 5000, attackers}, {2, 4000, traps, defenders}, bouts, {0, {0}, {0}}, {0, 0, {0}, {0}}}}});
    }
    void open(const Record& reply)
    {
        if (!game.curScene) login();
        ends = 0;
        battle = make<UI_battle>(101, reply, [this](const BattleSide& attacker, const BattleSide&, UI_battle& screen) {
            ++ends;
            powerOfAttacker = attacker.power;
            // `battle` is assigned only when make() returns, so the report must not come from
            // within the constructor.
            EXPECT_EQ(&screen, battle.get());
        });
        game.curScene->addUI(battle);
    }
    BattleMatrix& squad(const std::string& panel, std::size_t place) const
    {
        // at() throws for a place without a squad, and the cast for a child of another type.
        return dynamic_cast<BattleMatrix&>(*battle->findWidget(panel)->children().at(place));
    }
    // What the side's list says, whenever it says something new, until `seconds` have passed.
    Texts counts(const std::string& panel, double seconds)
    {
        Texts told;
        std::map<engine::Node*, std::string> before;
        // The looks at -0.1 and 0 only note the texts, so what a row says at the start is not
        // told. The loop moves the clock itself, and later checks see a later moment.
        for (double passed = -0.1; passed < seconds; passed += 0.1) {
            for (const auto& row : battle->findWidget(panel)->children()) {
                auto* label = row->find<engine::Label>("Label_count");
                // exchange() stores the new text and returns the old one; if they are equal, there
                // is nothing to tell.
                if (!label || std::exchange(before[label], label->text()) == label->text()) continue;
                if (passed > 0) told.push_back(label->text());
            }
            step(100ms);
        }
        return told;
    }
    static std::string music()                              // no two pieces are equally long
    {
        for (const char* name : {"background", "battle_ing", "battle_win", "battle_fail"}) {
            const std::unique_ptr<Mix_Music, decltype(&Mix_FreeMusic)> piece(
                Mix_LoadMUS(engine::findFile("sound/" + std::string(name) + ".ogg").c_str()), Mix_FreeMusic);
            // For a null pointer SDL_mixer gives the length of the piece now playing, and that
            // length is what names it.
            if (Mix_PlayingMusic() && Mix_MusicDuration(piece.get()) == Mix_MusicDuration(nullptr)) return name;
        }
        return {};
    }

    Ref<UI_battle> battle;
    int ends = 0;
    std::int64_t powerOfAttacker = 0;
};

// 300 infantry, id 201, and 150 archers, id 205.
const Record usual = {201, 300, 205, 150};

}  // namespace

TEST_F(BattleTest, SquadsMarchStrikeFallAndCheer)
{
    open(usual, 80, {201, 200}, {{220, 0}, {40, 0}});
    EXPECT_EQ(squad("Panel_attacker", 0).getSize().height, 5 * 30);
    EXPECT_EQ(squad("Panel_attacker", 1).getSize().height, 2 * 30);
    EXPECT_EQ(squad("Panel_defender", 0).getSize().height, 4 * 30);
    EXPECT_EQ(squad("Panel_traps", 0).getSize().height, 30);

    const engine::Vec home = battle->findWidget("Panel_defender")->position();
    step(1400ms);
    look("battleMarch");
    EXPECT_EQ(squad("Panel_attacker", 0).doing(), "infantry_walk");
    EXPECT_EQ(squad("Panel_defender", 0).doing(), "infantry_stand");
    step(200ms);
    EXPECT_EQ(squad("Panel_attacker", 0).doing(), "infantry_attack");
    EXPECT_EQ(squad("Panel_attacker", 1).doing(), "archer_stand");
    EXPECT_EQ(squad("Panel_traps", 0).doing(), "trap_attack");
    step(800ms);
    look("battleTraps");
    // Both sides lose 80 in three strikes of 27, 27 and 26. The first has already fallen, from 300
    // to 273, so counts() below tells only 246 and 220.
    EXPECT_EQ(text("Label_attackerLoss"), "-27");
    EXPECT_EQ(text("Label_defenderLoss"), "-27");
    EXPECT_THAT(counts("Panel_attackerList", 2), ElementsAre("246/300", "220/300"));
    EXPECT_EQ(text("Label_defenderLoss"), "-26");
    // The defender's soldiers have kept their place while the traps fought.
    EXPECT_EQ(battle->findWidget("Panel_defender")->position(), home);

    // In the second bout the infantry goes from 220 to 40, 60 a strike, and the 200 defenders fall
    // by 67, 67 and 66.
    EXPECT_THAT(counts("Panel_defenderList", 5), ElementsAre("133/200", "66/200", "0/200"));
    look("battleFall");
    EXPECT_EQ(text("Label_attackerLoss"), "-60");
    EXPECT_EQ(text("Label_defenderLoss"), "-66");
    EXPECT_EQ(ends, 0);
    step(2s);
    look("battleWon");
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(powerOfAttacker, 5000);
    // A `win` of 0, the default of open(), is the attacking side's victory.
    EXPECT_EQ(squad("Panel_attacker", 0).doing(), "infantry_cheer");
    EXPECT_EQ(squad("Panel_attacker", 1).doing(), "archer_cheer");
    EXPECT_EQ(music(), "battle_win");
}

TEST_F(BattleTest, StrikesFollowTheLosses)
{
    open({201, 100}, 0, {201, 100}, {{100, 40}, {99, 10}, {50, 0}});
    // One strike, as the attacker loses nothing. Both stand: the next bout follows without a march. Of one soldier, the
    // first strike tells.
    EXPECT_THAT(counts("Panel_attackerList", 2.5), testing::IsEmpty());
    EXPECT_EQ(text("Label_defenderLoss"), "-60");
    EXPECT_THAT(counts("Panel_attackerList", 2.5), ElementsAre("99/100"));
    EXPECT_EQ(text("Label_attackerLoss"), "-1");
    // The text is still there, but the label has faded out by now.
    EXPECT_EQ(battle->findWidget("Label_attackerLoss")->opacity(), 0);
    // From 99 to 50 is 49, in strikes of 17, 16 and 16.
    EXPECT_THAT(counts("Panel_attackerList", 4), ElementsAre("82/100", "66/100", "50/100"));
}

TEST_F(BattleTest, TheEndIsToldOnce)
{
    open(usual, 80, {201, 200}, {{220, 0}, {40, 0}});
    EXPECT_EQ(music(), "battle_ing");
    step(1s);
    // Skipping reports the end at once. Neither a second tap nor the time the film would have
    // taken may report it again.
    tap("Button_skip");
    EXPECT_EQ(ends, 1);
    step(1s);
    tap("Button_skip");
    step(20s);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(music(), "battle_ing");
    // Closing a battle that has ended adds no report, but it brings the background music back.
    battle->close();
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(music(), "background");

    open(usual, 0, {201, 200}, {{0, 100}}, 1);              // the phone's back key, in the middle of it
    step(1s);
    // Leaving in the middle has to report the end too, exactly once, although the clock runs on
    // after the screen has closed.
    game.curScene->backKey();
    EXPECT_FALSE(battle->isValid());
    EXPECT_EQ(ends, 1);
    step(10s);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(music(), "background");
}

TEST_F(BattleTest, AFilmThatDoesNotHoldTogetherEnds)
{
    // No film at all, a film without bouts, armies of 0 soldiers, and ids that give no squad: each
    // must still reach its end.
    const Record films[] = {
        nullptr,
        {{"film", {{1, 0, usual}, {2, 0, 0, usual}, Record::array()}}},
        {{"film", {{1, 0, {201, 0}}, {2, 0, 0, {201, 0}}, {{0, 0}, {0, 0}}}}},
        {{"film", {{1, 0, {999, 10}}, {2, 0, -5, {998, 10}}, {{0, 5}, {0, 0}}}}},      // unknown soldiers, no squad left
    };
    for (const Record& film : films) {
        open(film);
        // The result is not looked at: if 10 s pass without an end, the next check fails and
        // prints the film.
        stepUntil([this] { return ends > 0; }, 10s);
        EXPECT_EQ(ends, 1) << film;
        EXPECT_EQ(music(), "battle_fail");
        battle->close();
    }
}

TEST_F(BattleTest, FullArmiesOnEveryField)
{
    login();
    for (int group = 101; group <= 108; ++group) {
        Record army = Record::array();                      // each kind goes first somewhere
        // The ids 204, 208, 212 and 216 take turns at the front: group 101 begins with 208, group
        // 104 with 204. insert() appends id and number side by side, as the film expects.
        for (int i = 0; i < 4; ++i) army.insert(army.end(), {204 + (group + i) % 4 * 4, 1234567 - i});
        // Even groups bring traps, and their first bout leaves half of them.
        const int traps = group % 2 ? 0 : 900000;
        battle = make<UI_battle>(group, Record{{"film", {{1, 0, army}, {2, 0, traps, army}, {{1000000, traps / 2}, {0, 5}, {0, 0}}}}});
        game.curScene->addUI(battle);
        // Each group is caught 100 ms later than the one before, from 2.1 to 2.8 s, so the
        // pictures show different moments of the fight.
        step(2100ms + (group - 101) * 100ms);
        look("battleField" + std::to_string(group));
        battle->close();
    }
    EXPECT_THAT(log, testing::Not(testing::Contains(testing::HasSubstr("animation/"))));      // every picture is there
}
