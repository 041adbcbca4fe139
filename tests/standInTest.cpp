/*
 * Sends operations as records and checks both the answers and the state that the server keeps of a
 * city. Some tests go through post(), which takes the client's HTTP service to the fixture's
 * server; others build a City of their own and call operation() directly, mostly with a clock they
 * can move. Either way channel and type choose the operation, and result 0 means that it was
 * carried out. Many tests first write into the state or call furnish(), and later steps count on
 * what is there then, so the order of calls within a test matters.
 */
#include "clientTest.h"
#include "obj/alliance/rallyWar.h"
#include "player.h"
#include "playerData/battleFilm.h"
#include "playerData/battleParty.h"
#include "vq/httpCmd.h"
#include "vq/httpForm.h"
#include "vq/tables/heroRows.h"

// The rules of the stand-in server that hand play and other tests rely on.
struct StandIn : StateTest {
    // Wraps one operation in a list and sends it with its request number, RID. The callback writes
    // into the local reply, so settle() has to bring the answer before the method returns. The
    // part under rst is the answer to the operation.
    Record post(const Record& operation, int number)
    {
        Record reply;
        game.services.http->send({.method = "POST", .url = server.url() + "action/operation",
                                  .body = vq::formBody("key", {{"operation", {operation}}, {"RID", number}})},
                                 [&](const engine::HttpReply& answer) { reply = vq::parseRecord(answer.body); });
        settle();
        return reply["rst"];
    }
};

TEST_F(StandIn, ChargesARepeatedOperationOnce)
{
    login({{"gold", 100}});
    const Record purchase{{"channel", 13}, {"type", 1}, {"sid", 20501}, {"price", 30}};
    post(purchase, 1);
    // The same number marks this as a repeat, so the gold stays at 100 - 30 = 70. Number 2 below
    // makes the same purchase a new one, which leaves 40.
    post(purchase, 1);      // the answer got lost on its way
    EXPECT_EQ(server.city().state()["gold"], 70);
    post(purchase, 2);
    EXPECT_EQ(server.city().state()["gold"], 40);
}

TEST_F(StandIn, BuildsOnlyWhatTheRulesAllow)
{
    login();
    // The plot serves as request number, too. Each call here therefore needs a plot not used
    // before, and the direct post below takes 5, which is still free.
    const auto raise = [&](int plot) { return post({{"channel", 1}, {"type", 6}, {"side", 1}, {"index", plot}}, plot)["result"]; };
    const auto build = [&](int kind, int plot) {
        return post({{"channel", 1}, {"type", 1}, {"sid", kind}, {"index", plot}}, plot)["result"];
    };
    EXPECT_EQ(build(1002, 1), 3) << "a farm stands there";
    EXPECT_EQ(build(1002, 999), 3) << "no such plot";
    EXPECT_EQ(raise(3), 3) << "the watchtower waits for a higher castle";
    EXPECT_EQ(post({{"channel", 1}, {"type", 6}, {"side", 2}, {"index", 4}}, 5)["result"], 0) << "a sawmill";
    EXPECT_GT(server.city().state()["power"], 5400);
}

TEST_F(StandIn, ABuildingCountsWhenItStands)
{
    City city;
    std::int64_t now = 1'700'000'000;
    // The clock reads the local variable by reference: adding to now is all it takes to let time
    // pass for this city.
    city.setClock([&] { return now; });
    city.welcome();
    const auto order = [&](int type) { return city.operation({{"channel", 1}, {"type", type}, {"sid", 1002}, {"index", 1}, {"side", 2}})["result"]; };
    const auto finishedQuests = [&] {
        // A heartbeat comes before each count, so that the list is read after the city has caught
        // up with its clock.
        city.takeHeart();
        return city.state()["finish"].size();
    };
    EXPECT_EQ(order(1), 0);
    // Types 3 and 7 are both refused with 5 while the building still goes up. Neither may count as
    // a finished quest, so the number stays 0 until the ten seconds are over.
    EXPECT_EQ(order(3), 5) << "nobody tears down what is still rising";
    EXPECT_EQ(order(7), 5);
    EXPECT_EQ(finishedQuests(), 0u);
    now += 10;
    order(8);
    EXPECT_EQ(finishedQuests(), 1u);
    EXPECT_FALSE(city.operation({{"channel", 17}, {"type", 1}})["msg"].empty()) << "others talk to a new lord, too";
}

TEST_F(StandIn, FieldsYieldUntilTheStoresAreFull)
{
    City city;
    std::int64_t now = 1'700'000'000;
    city.setClock([&] { return now; });
    city.welcome();
    // One farm and no other building outside: food can grow, while wood has no source and must
    // still be 500 at the end.
    city.state().update({{"build_out", {{1002, 1, 1}}}, {"food", 500}, {"wood", 500}});
    // The minutes add up on the clock. Half an hour yields 100 food, which gives 600 and then 700.
    // A whole day at that rate would add 4800 more, but the stores stop at 2000.
    for (const auto& [minutes, food] : {std::pair(30, 600), {30, 700}, {60 * 24, 2000}}) {
        now += 60 * minutes;
        city.takeHeart();
        EXPECT_EQ(city.state()["food"], food);
    }
    EXPECT_EQ(city.state()["wood"], 500);
}

TEST_F(StandIn, PointsAndExperienceRaiseLevels)
{
    // Both levels stand close enough to the next one for a single item to do: 20051 lifts the
    // first entry of vip from 1 to 2, and 20101 lifts the lord from 5 to 6.
    login({{"vip", {1, 195, 0, 1}}, {"lv", 5}, {"exp", 215}, {"power", 1000}, {"items", {20051, 1, 20101, 1}}});
    post({{"channel", 14}, {"type", 1}, {"sid", 20051}, {"gold", 0}}, 1);
    EXPECT_EQ(server.city().state()["vip"][0], 2);
    post({{"channel", 14}, {"type", 1}, {"sid", 20101}, {"gold", 0}}, 2);
    EXPECT_EQ(server.city().state()["lv"], 6);
    // The gain comes from the client's own level table, so server and client must agree on it, and
    // a changed table needs no change here.
    EXPECT_EQ(server.city().state()["power"], 1000 + game.data.heroLv.atLevel(6)->point) << "as the card of the new level says";
}

TEST_F(StandIn, MostLordsSpeakThePlayersLanguage)
{
    City city;
    std::int64_t now = 1'700'000'000;
    city.setClock([&] { return now; });
    city.furnish();
    city.command("action/login", {{"langID", "1"}});
    int own = 0, foreign = 0, notices = 0;
    // The end is fixed before the clock moves. Steps of 5 seconds over 1200 make 240 calls, and
    // one notice in 600 seconds makes two of them.
    for (const std::int64_t end = now + 1200; now < end; now += 5) {
        const Record news = city.operation({{"channel", 17}, {"type", 1}});
        for (const Record& line : news["msg"]) {
            constexpr int notice = 6, chinese = 1;
            notices += line[0] == notice;
            // The last entry of a line is its language. Notices are counted here as well, so own
            // and foreign together make up all the lines.
            ++(line.back() == chinese ? own : foreign);
        }
    }
    EXPECT_EQ(notices, 2) << "one every ten minutes";
    EXPECT_GT(own, foreign);
    EXPECT_GT(foreign, 10) << "there is something to translate";

    const Record letters = city.operation({{"channel", 10}, {"type", 8}, {"mailtype", 0}, {"id", 0}})["mail"];
    std::set<std::string> texts;
    // A set keeps equal texts once, so it would be smaller than the list of letters if two were
    // alike.
    for (const Record& letter : letters) texts.insert(letter[5].dump());
    EXPECT_EQ(texts.size(), letters.size()) << "nobody writes the same twice";
}

TEST_F(StandIn, SellsAtTodaysOrTheFullPrice)
{
    login({{"gold", 1000}});
    const Record shelf = post({{"channel", 13}, {"type", 9}}, 1)["normalshop"];
    // A row of two holds an item and today's price in percent of the full one. Rows of another
    // size are passed over.
    const auto offer = std::ranges::find_if(shelf, [](const Record& row) { return row.size() == 2 && row[0] == 20201; });
    ASSERT_NE(offer, shelf.end());
    // Integer division rounds down. At 75 percent, for example, the price would be 500 * 75 / 100
    // = 375.
    const int full = 500, today = full * offer->at(1).get<int>() / 100;
    const auto buy = [&](Record price, int number) {
        Record purchase{{"channel", 13}, {"type", 1}, {"sid", 20201}};
        // An order without a price is charged in full, as the third purchase shows, so null has to
        // leave the field out altogether.
        if (!price.is_null()) purchase["price"] = price;
        return post(purchase, number)["result"];
    };
    // One too little is refused with 71 and must cost nothing: the final sum allows for just the
    // two purchases that went through.
    EXPECT_EQ(buy(today - 1, 2), 71);
    EXPECT_EQ(buy(today, 3), 0);
    EXPECT_EQ(buy(nullptr, 4), 0);
    EXPECT_EQ(server.city().state()["gold"], 1000 - today - full);
}

TEST_F(StandIn, PayingForTheRunningResearchEndsItsCountdown)
{
    login({{"gold", 1000000}, {"build_in", {{1001, 10, 1}, {1007, 20, 2}}}});
    server.city().furnish();
    int number = 0;
    // Way 2 pays to finish the research that is under way, way 1 begins one in the ordinary
    // manner. If the countdown outlived the payment, the academy would still be taken and the
    // second order refused.
    const auto research = [&](int sid, int way) { return post({{"channel", 8}, {"type", way}, {"sid", sid}}, ++number)["result"]; };
    constexpr int running = 11301, next = 11302;
    EXPECT_EQ(research(running, 2), 0);
    EXPECT_EQ(research(next, 1), 0) << "the academy is free";
}

TEST_F(StandIn, EveryKindOfItemDoesWhatItSays)
{
    // The bag is emptied at login, so the items used below come from furnish(). Food and jihadL
    // get known values for the checks at the end.
    login({{"items", Record::array()}, {"food", 0}, {"jihadL", 50}});
    server.city().furnish();
    int number = 0;
    // The request numbers run from 1 to 9, then 0, and begin again. Neighbouring uses thus differ,
    // which keeps the second use of an item from passing for a repeat of the first.
    const auto use = [&](int sid) { return post({{"channel", 14}, {"type", 1}, {"sid", sid}, {"gold", 0}}, ++number % 10); };
    // A reference, so the checks at the end see what the uses in between have changed.
    const Record& city = server.city().state();
    EXPECT_EQ(use(20001)["cd"], 3600);
    // The second card adds its 3600 seconds to what is left of the first. That makes 7200 less the
    // time between the two calls, and 7100 leaves room for it.
    EXPECT_GT(use(20001)["cd"], 7100) << "card upon card";
    EXPECT_EQ(use(20001)["result"], 4) << "he had two";
    EXPECT_EQ(use(20051)["res"][1], 10);
    EXPECT_EQ(use(23001)["cd"], Record({28800, 28800}));
    EXPECT_EQ(use(23101)["buff"][0].size(), 1u);
    EXPECT_EQ(use(24001)["items"].size(), 4u);
    EXPECT_EQ(use(20551)["result"], 0);
    // The same item worked a line ago. Only the size set here by hand makes the difference.
    server.city().state()["equipL"] = 24;
    EXPECT_EQ(use(20551)["result"], 3) << "the bag is at its largest";
    use(21052);
    use(21401);
    // Food has a lower bound only, as fields may yield in the meantime; jihadL must be exactly 50
    // + 5.
    EXPECT_GE(city["food"], 10000);
    EXPECT_EQ(city["jihadL"], 55);
}

TEST_F(StandIn, HurriesAndTurnsArmiesForTheirPriceOnly)
{
    login({{"gold", 100}, {"items", {22302, 1}}, {"branchH", {0, 0, 0, 0}}});
    int number = 0;
    const auto order = [&](int channel, int type, const Record& fields) {
        Record operation = {{"channel", channel}, {"type", type}};
        operation.update(fields);
        return post(operation, ++number % 10);
    };
    const Record field = {{"x", 130}, {"y", 440}, {"in", 10}};
    const Record army = order(6, 3, field)["army"];
    // Entry 0 of an army is its id and entry 7 the time of its arrival, so way is the number of
    // seconds still to go.
    const std::int64_t id = vq::num(army, 0), way = vq::num(army, 7) - now();
    EXPECT_EQ(order(6, 4, {{"id", id}, {"gold", 0}, {"sid", 0}})["result"], 3) << "on its way it costs";
    // Item 23251 is not in the bag and no gold is offered, hence 4. The order below names the same
    // item but offers 100 gold, which pays in its place and empties the purse.
    EXPECT_EQ(order(6, 4, {{"id", id}, {"gold", 0}, {"sid", 23251}})["result"], 4);
    const Record hurried = order(14, 1, {{"sid", 22302}, {"gold", 0}, {"param", id}});
    // The item halves the rest of the way: with 600 seconds to go, about 300 would remain. The 4
    // seconds of tolerance cover rounding and the time between the calls.
    EXPECT_NEAR(static_cast<double>(vq::num(hurried, "time") - now()), static_cast<double>(way) / 2, 4);
    EXPECT_EQ(order(6, 4, {{"id", id}, {"gold", 100}, {"sid", 23251}})["army"][13], 2);
    EXPECT_EQ(server.city().state()["gold"], 0);

    const std::int64_t rally = vq::num(order(6, 7, {{"x", 99}, {"y", 401}, {"in", 5}, {"param", 0}})["army"], 0);
    EXPECT_EQ(order(6, 10, {{"id", rally}})["result"], 0);
    // The first order has called the rally off, so the same id now finds nothing and is refused.
    EXPECT_EQ(order(6, 10, {{"id", rally}})["result"], 3);
}

TEST_F(StandIn, TheKingGrantsEachTitleOnceAndOnlyToLords)
{
    login();
    int number = 0;
    const auto grant = [&](int title, const char* name) { return post({{"channel", 24}, {"type", 2}, {"sid", title}, {"name", name}}, ++number)["result"]; };
    // A refused grant must not use up the title: Mara still gets 3002 after the unknown name, and
    // only then is it taken when Osric asks for it.
    EXPECT_EQ(grant(3002, "Nobody"), 14);
    EXPECT_EQ(grant(3001, "Mara"), 7) << "his own";
    EXPECT_EQ(grant(3002, "Mara"), 0);
    EXPECT_EQ(grant(3002, "Osric"), 6);
}

TEST_F(StandIn, AnAttackCostsABossLife)
{
    City city;
    std::int64_t now = 1'700'000'000;
    city.setClock([&] { return now; });
    // Each call asks about the same stretch of the world, so back() is the same boss as long as
    // none of them moves.
    const auto bosses = [&] { return city.command("action/world", {{"type", 1}, {"x", 100}, {"y", 400}, {"range", 15}})["boss"]; };
    city.furnish(false);
    const Record boss = bosses().back();
    const Record order = {{"channel", 6}, {"type", 3}, {"in", 100}, {"x", boss[2]}, {"y", boss[3]}};
    ASSERT_EQ(city.operation(order)["result"], 0);
    // A day is more than the march needs. Entry 1 of a boss is its life, compared with the copy
    // taken before the order.
    now += 86400;
    EXPECT_LT(bosses().back()[1], boss[1]);
    city.state()["x"] = 110;
    EXPECT_EQ(bosses().back()[2], boss[2]) << "it stays when the city moves";
}

TEST_F(StandIn, ABattleCostsWhatItsReportTells)
{
    City city;
    std::int64_t now = 1'700'000'000;
    city.setClock([&] { return now; });
    const Record& mine = city.state();
    const auto number = [&](const char* list) { return vq::num(mine[list], 0); };
    // Type 3 attacks and type 8 scouts. The 1700 seconds cover the march and the way home, and the
    // newest report comes first in the list.
    const auto order = [&](int type, const Record& target, int soldiers) {      // and its report
        city.operation({{"channel", 6}, {"type", type}, {"in", soldiers}, {"x", target[2]}, {"y", target[3]}});
        now += 1700;
        return city.operation({{"channel", 10}, {"type", 5}, {"mailtype", 1}, {"id", 0}})["mail"][0];
    };
    const Record neighbours = city.command("action/world", {{"type", 1}, {"x", 100}, {"y", 400}, {"range", 15}})["city"];
    // The player's own city, 10001, is among the rows. The fixed 90000 keeps it from being chosen
    // as long as one neighbour is weaker than that and another stronger.
    const auto power = [](const Record& row) { return row[0] == 10001 ? 90000 : vq::num(row, 7); };
    const auto [weak, strong] = std::ranges::minmax_element(neighbours, {}, power);
    for (const auto& [target, sent, won] : {std::tuple(*strong, 100, false), {*weak, 600, true}}) {
        // mine refers to the living state, so the numbers from before the battle have to be copied
        // out first.
        const std::int64_t all = number("branch"), wounded = number("branchH"), silver = mine["silver"], strength = mine["power"];
        const Record mail = order(3, target, sent);
        const Record& annex = mail[6];
        ASSERT_EQ(annex.size(), 8u) << mail;
        EXPECT_EQ(annex[0], won ? 0 : 1);
        const BattleParty attacker(annex[6]), defender(annex[7]);
        // Every soldier is counted once: of 100 with 30 wounded and 20 lost, 50 must be left.
        for (const BattleParty& party : {attacker, defender}) EXPECT_EQ(party.wounded + party.lost() + party.left(), party.troops);
        EXPECT_EQ(attacker.troops, sent);
        EXPECT_GT(attacker.wounded, 0);
        // The wounded stay in branch and are listed in branchH besides. With 30 wounded and 20
        // lost, branch falls by 20 and branchH rises by 30.
        EXPECT_EQ(number("branch"), all - attacker.lost());
        EXPECT_EQ(number("branchH"), wounded + attacker.wounded);
        EXPECT_EQ(number("branchA"), 0) << "who is left has come home";
        EXPECT_EQ(mine["silver"], silver + vq::num(annex, 1));
        EXPECT_EQ(mine["power"], strength - attacker.powerLoss);

        const Record film = city.operation({{"channel", 10}, {"type", 9}, {"mailtype", 4}, {"id", mail[0]}})["film"];
        EXPECT_EQ(readFilm(film).attackerWon, won);
        // The film counts the wounded among the losses, other than lost() does.
        EXPECT_EQ(readFilm(film).attackerInfo.armyLossNums.at(0), attacker.wounded + attacker.lost());
        EXPECT_EQ(order(8, target, 0)[6][4], defender.left()) << "scouts find what the battle has left";
        now += 86400;
        EXPECT_EQ(order(8, target, 0)[6][4], defender.troops) << "a day later the city has recovered";
    }
}

TEST_F(StandIn, AnAttackOnALordEndsThePeaceShield)
{
    City city;
    const auto around = [&](int range) { return city.command("action/world", {{"type", 1}, {"x", 100}, {"y", 400}, {"range", range}}); };
    // Range 0 leaves the one city at 100, 400, which is the player's. Entry 10 is its shield.
    const auto shield = [&] { return vq::num(around(0)["city"][0], 10); };
    const auto attack = [&](const Record& there) {
        EXPECT_EQ(city.operation({{"channel", 6}, {"type", 3}, {"in", 10}, {"x", there[2]}, {"y", there[3]}})["result"], 0);
    };
    city.state()["items"] = {23001, 1};
    city.operation({{"channel", 14}, {"type", 1}, {"sid", 23001}, {"gold", 0}});
    ASSERT_GT(shield(), 0);
    const Record all = around(15);
    // An attack on a boss must leave the shield standing, so that its end below can only come from
    // the attack on a lord.
    attack(all["boss"][0]);
    EXPECT_GT(shield(), 0);
    attack(all["city"][0]);
    EXPECT_EQ(shield(), 0);
    EXPECT_EQ(city.takeHeart()["cd"], Record::array()) << "the countdowns that still run";
}

TEST_F(StandIn, WhoeverBeatsTheGarrisonHoldsTheFortress)
{
    City city;
    std::int64_t now = 1'700'000'000;
    city.setClock([&] { return now; });
    const auto order = [&](int channel, int type, Record fields) {
        fields.update({{"channel", channel}, {"type", type}});
        return city.operation(fields);
    };
    const auto holder = [&] { return order(24, 1, {})["king"][4]; };
    const auto send = [&](int soldiers) { return order(6, 13, {{"in", soldiers}, {"x", 255}, {"y", 511}})["army"][0]; };
    city.state()["branch"] = {3000, 400, 200, 0};
    const Record rival = holder();
    now += 100;                                     // the battle has begun
    // The ten go first and lose, the 2000 after them win. Both are still marching when the holder
    // is asked for next, so the rival keeps the fortress until then.
    send(10);
    const Record army = send(2000);
    EXPECT_EQ(holder(), rival);
    now += 12000;
    city.takeHeart();
    EXPECT_EQ(holder(), city.state()["id"]);
    const Record reports = order(10, 5, {{"mailtype", 1}, {"id", 0}})["mail"];
    ASSERT_EQ(reports.size(), 2u);
    // The newest report comes first: this is the one of the 2000, and the next that of the ten.
    EXPECT_EQ(reports[0][6][0], 0) << "won";
    EXPECT_EQ(reports[1][6][0], 1);
    EXPECT_EQ(order(6, 4, {{"id", army}})["result"], 0);
    EXPECT_EQ(city.takeHeart()["king"], 2) << "asked about at once";
    EXPECT_EQ(holder(), 0) << "he held it for as long as his army stayed";

    now += 86400;
    city.takeHeart();
    send(100);
    // As long as the first armies were given, so the hundred have arrived, and still nobody holds
    // the fortress.
    now += 12000;
    city.takeHeart();
    EXPECT_EQ(holder(), 0) << "the battle is over";
}

TEST_F(StandIn, AFaultCostsOneAnswer)
{
    login();
    const Record chat{{"channel", 17}, {"type", 1}};
    const std::int64_t now = player.getServerTime();
    // Whatever asks for the time now throws inside the server. The error has to end as a refused
    // answer and an entry among the faults, and the next operation must work again.
    server.city().setClock([]() -> std::int64_t { throw std::runtime_error("no clock"); });
    EXPECT_EQ(post(chat, 1)["result"], 3) << "refused";
    // Holds a copy of now, because the server keeps the clock after this test's variables are
    // gone.
    server.city().setClock([now] { return now; });
    EXPECT_EQ(post(chat, 2)["result"], 0);
    EXPECT_FALSE(server.takeFaults().empty());
}

TEST_F(StandIn, TheRivalFightsAtTheWalls)
{
    City city;
    std::int64_t now = 1'700'000'000;
    city.setClock([&] { return now; });
    city.furnish();
    // A copy, not a reference: power and traps are compared with it after the attack.
    const Record before = city.state();
    const auto newest = [&] { return city.operation({{"channel", 10}, {"type", 5}, {"mailtype", 1}, {"id", 0}})["mail"][0]; };
    const Record old = newest();
    now += 600;
    const Record mail = newest();
    ASSERT_NE(mail[0], old[0]);
    // In a report, entry 6 is the attacker and entry 7 the defender, so the player's side comes
    // second here.
    const BattleParty gorm(mail[6][6]), mine(mail[6][7]);
    EXPECT_EQ(gorm.troops, 550);
    EXPECT_GT(mine.wounded + mine.lost(), 0);
    EXPECT_EQ(vq::num(before["power"]) - vq::num(city.state()["power"]), mine.powerLoss);
    EXPECT_NE(city.state()["trap"], before["trap"]) << "the traps go first";
    // troops counts everyone who fought on that side, own his soldiers alone. The difference is
    // what the allies sent.
    EXPECT_EQ(mine.troops - vq::num(mine.own, 0), 4000) << "allies in the embassy help";
}

TEST_F(StandIn, SpeaksTheLanguageOfTheLatestLogin)
{
    City city;
    city.furnish();
    const auto texts = [&](const char* language) {
        // The city is furnished once, before either login. Its texts therefore can't be fixed in
        // one language when they are set up.
        city.command("action/login", {{"langID", language}});
        const Record letters = city.operation({{"channel", 10}, {"type", 5}, {"mailtype", 0}, {"id", 0}});
        const Record offers = city.operation({{"channel", 29}, {"type", 3}});
        return Record{letters["mail"][0][4], offers["payactivity"]["activitys"][1]["text"], offers["hdboss"]["boss"][0]["bossname"]};
    };
    EXPECT_EQ(texts("1"), Record({"维护补偿", "满500钻石", "冰霜巨狼"}));
    EXPECT_EQ(texts("3"), Record({"Repairs", "For 500 diamonds", "Frost Wolf"}));
}

TEST_F(StandIn, TheFirstAllianceBringsDiamondsOnceAndNoForeignWars)
{
    City city;
    city.furnish(false);
    const auto ask = [&](int channel, int type, Record fields = Record::object()) {
        fields.update({{"channel", channel}, {"type", type}});
        return city.operation(fields);
    };
    const std::int64_t before = city.state()["gold"];
    ask(16, 1, {{"name", "Wolves"}, {"img", "1"}, {"notice", ""}});
    const Record mail = ask(10, 5, {{"mailtype", 0}, {"id", 0}})["mail"][0];
    const std::int64_t diamonds = vq::num(mail[6][0], 0);
    EXPECT_GT(diamonds, 0);
    EXPECT_EQ(city.state()["gold"], before + diamonds);
    const Record counters = ask(16, 51)["leagueNum"];
    EXPECT_EQ(Record({counters[0], counters[1]}), Record({0, 0}));
    EXPECT_TRUE(ask(16, 27)["league"].empty() && ask(16, 28)["member"].empty());

    // League 0 takes the player out of his alliance, so joining 700 is his second entry and must
    // leave the gold as it is.
    city.everybody().setMember(10001, 0, 0);
    EXPECT_EQ(ask(16, 2, {{"id", 700}})["result"], 0);
    EXPECT_EQ(city.state()["gold"], before + diamonds);
    EXPECT_EQ(ask(16, 51)["leagueNum"][1], 2) << "the Iron Oaks are at war";
}

TEST_F(StandIn, GivesEachGiftOnce)
{
    login();
    server.city().furnish();
    int number = 0;
    // The numbers run from 1 to 9 and begin again, so two calls in a row differ. With the same
    // number the second claim would be a repeat and not be judged anew.
    const auto ask = [&](int channel, int type) { return post({{"channel", channel}, {"type", type}}, number++ % 9 + 1)["result"]; };
    EXPECT_EQ(ask(19, 1), 3) << "it is too early";
    for (const auto& [channel, type] : {std::pair(19, 2), {22, 7}, {22, 11}}) {
        EXPECT_EQ(ask(channel, type), 0) << channel << "/" << type;
        EXPECT_EQ(ask(channel, type), 6) << channel << "/" << type;
    }
    // Two of these gifts are due at this level; the third request is refused.
    for (const int result : {0, 0, 3}) EXPECT_EQ(ask(22, 2), result) << "the castle has level 5";
    step(21s);
    EXPECT_EQ(ask(19, 1), 0);
}

// Whoever names a lord names the same one.
TEST_F(StandIn, KnowsOneWorldOfLords)
{
    server.city().furnish();
    login();
    int number = 0;
    // Takes the type before the channel, unlike the other helpers here.
    const auto ask = [&](int type, int channel, const char* list) -> Record { return post({{"channel", channel}, {"type", type}}, ++number)[list]; };
    const auto world = [&](const Record& fields) -> Record { return server.city().command("action/world", fields)["city"]; };
    std::map<std::int64_t, Record> seen;            // name, head
    // Kept under the lord's id. The third entry is the sign of his alliance, empty for a lord
    // without one, whom the loop over alliances below leaves out.
    for (const Record& city : world({{"type", 1}, {"x", 100}, {"y", 400}, {"range", 20}})) seen[city[0]] = {city[1], city[9], city[6]};
    const std::size_t neighbours = seen.size();
    EXPECT_GT(neighbours, 30u);
    for (const Record& member : ask(20, 16, "member")) {
        const Record lord{member[2], member[5], "OK"};
        // For an id that the map did not show, operator[] puts in an empty record, which fails the
        // comparison.
        EXPECT_EQ(seen[member[0]], lord) << "on the map";
    }
    for (const auto& [id, lord] : seen) {
        if (lord[2] == "") continue;
        const Record members = server.city().command("action/world", {{"type", 8}, {"id", server.city().everybody().lord(id).league}})["member"];
        EXPECT_TRUE(std::ranges::any_of(members, [&](const Record& member) { return member[0] == id; })) << lord;
    }
    const Record home = world({{"type", 1}, {"x", 100}, {"y", 400}, {"range", 0}})[0];
    // The map gives the number of captives, the other operation the captives themselves; both have
    // to tell the same.
    EXPECT_EQ(home[4], ask(1, 12, "impri").size());
    for (const Record& captive : ask(1, 12, "impri")) {
        EXPECT_EQ(captive[1], world({{"type", 5}, {"id", captive[3]}})[0]);
    }
    for (const auto& [id, lord] : seen) {
        const Record profile = world({{"type", 5}, {"id", id}});
        // The profile holds the head as a number and the map as text, hence the conversion.
        EXPECT_EQ(Record({profile[0], std::to_string(profile[5].get<int>()), profile[1]}), lord) << id;
    }
}

// As ./run furnishes it, at a time of the test's own.
struct StandInAlliance : StandIn {
    StandInAlliance()
    {
        stand.setClock([this] { return now; });
        stand.furnish();
    }
    // Goes straight to the city without a request number, so the same order given twice is two
    // orders and not a repeat. fields is a copy, which leaves the caller's record as it was.
    Record order(int channel, int type, Record fields)
    {
        fields.update({{"channel", channel}, {"type", type}});
        return stand.operation(fields);
    }
    // Declared before stand, so it is there first and outlives the city whose clock reads it.
    std::int64_t now = 1'700'000'000;
    City stand;
};

TEST_F(StandInAlliance, AlliesHelpTradeAndMarchByTheRules)
{
    const Record& city = stand.state();
    EXPECT_EQ(order(16, 32, {{"id", "20002"}, {"cd", 1}})["result"], 0);
    EXPECT_EQ(order(16, 32, {{"id", "20002"}, {"cd", 1}})["result"], 3) << "once is enough";
    // Read after the second, refused help, which must not have added anything.
    EXPECT_EQ(city["leagueCost"], 950);
    EXPECT_EQ(order(16, 40, {})["help"].size(), 2u);
    const Record goods{{"sid", 22003}, {"num", 4}, {"subtype", 2}};
    EXPECT_EQ(order(13, 1, goods)["result"], 4) << "three are in stock";
    EXPECT_EQ(order(13, 5, {{"sid", 23001}, {"num", 3}})["result"], 1) << "the funds pay for two";
    EXPECT_EQ(order(6, 5, {{"silver", 20001}})["result"], 3) << "more than the market loads";
    const auto outside = [&] { return order(5, 8, Record::object())["army"][0]; };
    EXPECT_EQ(order(6, 5, {{"silver", 100}, {"x", 96}, {"y", 410}})["result"], 0);
    ASSERT_EQ(outside().size(), 1u) << "the goods travel";
    // Moves on to a full hour, more than one hour and at most two away. 1,700,000,000 lies 800
    // seconds past one, so this adds 6400.
    now += 7200 - now % 3600;
    EXPECT_TRUE(outside().empty());

    const Record march{{"in", 100}, {"an", 0}, {"ca", 0}, {"app", 0}, {"x", 96}, {"y", 410}, {"k", 1}, {"id", 901}};
    EXPECT_EQ(order(6, 6, march)["result"], 0);
    const Record rally = order(16, 37, {{"id", 901}});
    EXPECT_EQ(rally["support"].size(), 3u);
    EXPECT_EQ(order(16, 39, {{"id", "20001"}})["result"], 0);
    // Order 39 adds a place to the rally that the named lord leads.
    EXPECT_EQ(order(16, 37, {{"id", 901}})["len"], 6);
    EXPECT_EQ(order(16, 39, {{"id", "10001"}})["result"], 7) << "he leads no rally";
    const auto newest = [&] { return order(10, 5, {{"mailtype", 1}, {"id", 0}})["mail"][0]; };
    // The rally sets out between 3500 and 3700 seconds after the full hour reached above: first
    // the army waits, 200 seconds later it marches.
    now += 3500;
    EXPECT_EQ(outside()[0][13], 5) << "waits with the leader";
    now += 200;
    EXPECT_EQ(outside()[0][13], 6) << "on its way to the enemy";
    now += 7200;
    EXPECT_TRUE(outside().empty());
    const BattleParty own(newest()[6][6]);
    EXPECT_EQ(own.own[0], 100);
    // The report counts the whole rally, so troops has to exceed the player's own hundred.
    EXPECT_GT(own.troops, 100);

    stand.everybody().setMember(10001, 7, 1);
    EXPECT_TRUE(order(16, 40, {})["help"].empty()) << "they were his allies";
}

TEST_F(StandInAlliance, ThePlayersRallyStandsInTheHallOfWarUntilItSetsOut)
{
    const auto shown = [&] { return order(16, 27, Record::object())["league"]; };
    // Type 7 calls a rally against a lord and type 13 one against the fortress, with the same
    // fields. The result is the id of the army, which is the rally's id as well.
    const auto call = [&](int x, int y, int type = 7) {
        return vq::num(order(6, type, {{"x", x}, {"y", y}, {"in", 5}, {"an", 0}, {"ca", 0}, {"app", 0}, {"param", 1}})["army"], 0);
    };
    const std::size_t others = shown().size();
    const std::int64_t id = call(144, 398);
    ASSERT_EQ(shown().size(), others + 1);
    const RallyWar rally(shown().back());
    EXPECT_EQ(rally.id, id);
    EXPECT_EQ(rally.fellowID, 10001);
    EXPECT_EQ(rally.targetInfo.name, "Ulf");
    EXPECT_EQ(rally.curSoldier, 5);
    EXPECT_EQ(rally.totalTime, 900);
    EXPECT_EQ(order(16, 39, {{"id", "10001"}})["result"], 0);
    const Record places = order(16, 37, {{"id", id}});
    EXPECT_EQ(places["support"][0][1], 5);
    EXPECT_EQ(places["len"], 6);
    EXPECT_EQ(order(6, 10, {{"id", id}})["result"], 0);
    EXPECT_EQ(shown().size(), others) << "called off";

    const std::int64_t next = call(144, 398);
    // The first rally had grown from 5 places to 6. A new one must start from 5 again.
    EXPECT_EQ(order(16, 37, {{"id", next}})["len"], 5) << "the places went with the other one";
    call(255, 511, 13);
    EXPECT_EQ(RallyWar(shown().back()).targetCity, "Fortress");
    // One second past the 900 of totalTime, so both rallies of the player are gone from the list.
    now += 901;
    EXPECT_EQ(shown().size(), others) << "they have set out";
}

TEST_F(StandInAlliance, AnInvitationToNobodyIsRefused)
{
    EXPECT_EQ(order(16, 17, {{"id", -1}})["result"], 7);
    // Two minutes later the alliance still answers, so the refused invitation has left nothing
    // behind that upsets it.
    now += 120;
    EXPECT_EQ(order(16, 20, Record::object())["result"], 0);
}

TEST_F(StandIn, RewardsEachTierOnceWhenItIsReached)
{
    login({{"gold", 3000}, {"items", Record::array()}});
    server.city().furnish();
    int number = 0;
    const auto order = [&](int channel, int type, Record fields) {
        fields.update({{"channel", channel}, {"type", type}});
        return post(fields, ++number % 10);
    };
    const auto claim = [&](const char* offer, int tier) { return order(29, 2, {{"name", offer}, {"id", tier}})["result"]; };
    EXPECT_EQ(claim("payactivity", 1), 6);
    EXPECT_EQ(claim("payactivity", 2), 0);
    EXPECT_EQ(claim("payactivity", 2), 6);
    // Tier 2 brings its 50 once, and the refused claims before and after it bring nothing: 3000 +
    // 50.
    EXPECT_EQ(server.city().state()["gold"], 3050);
    EXPECT_EQ(claim("consumeractivity", 1), 3);
    // These 500 are what the other offer counts. They bring its second tier within reach, and its
    // process shows them below.
    EXPECT_EQ(order(13, 1, {{"sid", 20201}})["result"], 0) << "it costs 500";
    EXPECT_EQ(claim("consumeractivity", 2), 0);
    EXPECT_EQ(order(29, 1, {{"activitys", "consumeractivity"}})["consumeractivity"]["activitys"][2]["process"], 500);
}
