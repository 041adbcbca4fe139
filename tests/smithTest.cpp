// What a player does in the smithy, from a handful of materials to a worn piece with gems.
#include "clientTest.h"

#include "dataMgr/equipBag.h"
#include "obj/building.h"
#include "obj/cdBox.h"
#include "player.h"
#include "playerData/forging.h"
#include "scene/scene.h"
#include "ui/common/buildingScreen.h"
#include "ui/smith/combine.h"
#include "ui/smith/equipBag.h"
#include "ui/smith/equipDesign.h"
#include "ui/smith/equipDesignDetail.h"
#include "ui/smith/equipForge.h"
#include "ui/smith/gemEmbed.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

using engine::make;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Opens the smithy's screens on the current scene and works them by tapping, as a player would.
// Goods are found by the sid that their cells carry as a tag. Tests then compare what the screen
// shows, what the player's data holds and which operations reached the server.
class SmithyScreens : public ClientTest
{
protected:
    template <class T, class... Args> void open(Args&&... args)
    {
        game.curScene->addUI(make<T>(std::forward<Args>(args)...));
        step(300ms);
        settle();
        // What was sent up to here is dropped, so operations() lists just what the test itself
        // causes.
        server.forget();
    }
    // Looks through the children of each row for the tag. A good that isn't listed gives nullptr,
    // which tests use to see that it is gone; tapGood and count need it to be there.
    engine::Node* cell(std::int64_t sid, const char* list = "ListView_goods") const
    {
        for (const auto& row : dynamic_cast<engine::ListView&>(*find(list)).items())
            for (const auto& each : row->children())
                if (each->tag() == sid) return each;
        return nullptr;
    }
    void tapGood(std::int64_t sid, const char* list = "ListView_goods") { tap(*cell(sid, list)); }
    std::string count(std::int64_t sid) const { return cell(sid)->find<Label>("Label_num")->text(); }
    // Counts from 1, four to a row: place 21 is in row (21 - 1) / 4 = 5, the sixth, at column 0.
    engine::Node& place(std::size_t number) const           // of the bag
    {
        constexpr std::size_t perRow = 4;
        const auto& rows = dynamic_cast<engine::ListView&>(*find("ListView_equips"));
        return *rows.item((number - 1) / perRow)->children().at((number - 1) % perRow);
    }
    // Sockets count from 1 here but from 0 in what is sent: button(2) leads to "loc":1.
    engine::Vec button(std::size_t socket) const
    {
        return dynamic_cast<engine::ListView&>(*find("ListView_sockets")).item(0)->children().at(socket - 1)->find("Button_gem")->centre();
    }
    std::size_t bonuses() const { return dynamic_cast<engine::ListView&>(*find("ListView_bonuses")).count(); }
    using ClientTest::tap;
    void tap(const engine::Node& node) { tap(node.centre()); }
    std::string odds(int quality) const { return text("Panel_odds/Panel_quality" + std::to_string(quality) + "/Label_odds"); }
};

}  // namespace

// --- the forge

TEST_F(SmithyScreens, MaterialsBecomeAPieceInTime)
{
    // The list of items alternates sid and number: two of 10001 and one of 13003.
    login({{"silver", 2000}, {"items", {10001, 2, 13003, 1}}});
    open<UI_equipForge>();
    tapGood(10001);
    EXPECT_FALSE(find("Panel_odds"));
    tapGood(13003);
    EXPECT_EQ(count(13003), "0");
    // The cell stays while its last piece is laid ready, so it can be tapped again. That must add
    // nothing: the request below has 13003 once and zeros in the places left.
    tapGood(13003);                                         // none left
    EXPECT_EQ(text("Label_equip"), game.data.equip.bySid(1001)->name);
    look("forge_composed");
    // The labels needn't add up to 100: 18, 71 and 12 make 101.
    EXPECT_THAT((std::vector{odds(1), odds(2), odds(3), odds(4), odds(5), odds(6)}),
                ElementsAre("18%", "71%", "12%", "0%", "0%", "0%"));
    EXPECT_EQ(text("Label_price"), "170");                  // 40 for the silver, 130 for the time
    // Silver is short, so the forge asks before it takes diamonds instead; cancelling must send
    // nothing.
    tap("Button_forge");
    tap("Button_cancel");
    EXPECT_THAT(server.operations(), IsEmpty());
    // Client and server keep their own accounts, and both need the silver. The design takes 3000,
    // so nothing is missing any more, and the 40 drop out of the price.
    player.addResource("silver", 1000);
    server.city().state()["silver"] = 3000;
    EXPECT_EQ(text("Label_price"), "130");

    tap("Button_forge");
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":7,"type":2,"sid":1001,"materialsid":[10001,13003,0,0]})"_json));
    EXPECT_EQ(player.getResource("silver"), 0);
    EXPECT_EQ(player.getItemNum(10001), 1);
    EXPECT_EQ(player.cdBox->getCDInfo(CDTYPE::EQUIP).total_cd, 1415);
    EXPECT_TRUE(shows("Panel_odds"));
    EXPECT_TRUE(shows("Panel_slot2/Image_good"));
    EXPECT_FALSE(shows("Button_clear"));

    game.curScene->closeAllUI();
    // Only one material is handed over, yet slot 2 is filled: the screen shows the piece being
    // forged and not the new choice.
    open<UI_equipForge>(Materials{10001});                  // what is laid ready waits for the work to end
    look("forge_running");
    EXPECT_EQ(text("Label_equip"), game.data.equip.bySid(1001)->name);
    EXPECT_TRUE(shows("Panel_slot2/Image_good"));
    EXPECT_FALSE(shows("Panel_odds"));

    // The record counts quality from 0 and the piece from 1, so the 2 sent here is read as lv 3
    // below. Ending the countdown afterwards must not add the piece a second time.
    sendHeart({{"equip", {{1001, 77, 2, {0, 0, 0}}}}});     // it is there already when the countdown ends
    player.cdBox->setCD(CDTYPE::EQUIP, 0);
    step(500ms);
    ASSERT_EQ(player.equipBag->getEquips().size(), 1u);
    EXPECT_EQ(player.equipBag->getEquipById(77)->lv, 3);
    EXPECT_FALSE(shows("Panel_slot1/Image_good"));
    EXPECT_TRUE(shows("Button_clear"));
}

TEST_F(SmithyScreens, ThePieceIsThereAtOnceForDiamonds)
{
    login({{"silver", 3000}, {"gold", 129}, {"items", {10001, 1, 13003, 1}}});
    // The materials come in another order than the slots', with a gap and with 19001, which the
    // player doesn't have. The two he owns are enough to forge.
    open<UI_equipForge>(Materials{13003, 10001, 0, 19001});
    // The price is 130, one more than he has, so this asks first. With one diamond added it goes
    // through and leaves 0.
    tap("Button_forgeNow");
    tap("Button_cancel");
    EXPECT_THAT(server.operations(), IsEmpty());
    player.addResource("gold", 1);
    server.city().state()["gold"] = 130;
    tap("Button_forgeNow");
    settle();
    EXPECT_EQ(player.equipBag->getEquips().size(), 1u);
    EXPECT_FALSE(player.cdBox->running(CDTYPE::EQUIP));
    EXPECT_EQ(player.getResource("gold"), 0);
    EXPECT_EQ(cell(10001), nullptr);
}

// --- the book of designs

TEST_F(SmithyScreens, ADesignTellsWhatIsMissingAndTakesItsMaterialsToTheForge)
{
    login({{"lv", 10}, {"silver", 5500}, {"items", {10003, 1, 13001, 1}}});
    open<UI_equipDesign>();
    look("designs_types");
    game.curScene->closeAllUI();
    const EquipRow* design = game.data.equip.bySid(1002);
    // There is a place for each material of the design, with 0 where the player has none that
    // fits.
    EXPECT_THAT(materialsFor(*design), ElementsAre(10003, 0, 13001));
    open<UI_equipDesignDetail>(std::vector{design});
    look("designs_missing");
    tap("Button_make");
    EXPECT_EQ(game.curScene->findUI<UI_equipForge>(), nullptr);

    game.curScene->closeAllUI();
    // Of the same type as 10003 but of the lowest level, it fills the gap and makes the design
    // possible.
    player.addItem(10001, 1);
    open<UI_equipDesignDetail>(designsOf(1, 1));
    auto& entries = dynamic_cast<engine::ListView&>(*find("ListView_designs"));
    EXPECT_EQ(entries.count(), 2u);
    EXPECT_EQ(entries.item(0)->find<Label>("Label_name")->text(), design->name);    // what can be made comes first
    look("designs_makeable");
    // Entries are added in portions, 2, then 4, then 5, whenever the list is moved to its far end.
    for (const std::size_t listed : {4u, 5u}) {
        entries.setOffset({0, 0});
        step(200ms);
        EXPECT_EQ(entries.count(), listed);
    }
    entries.scrollToTop();
    step(200ms);
    tap(entries.item(0)->find("Button_make")->centre());
    EXPECT_EQ(game.curScene->findUI<UI_equipDesignDetail>(), nullptr);
    EXPECT_EQ(text("Label_equip"), design->name);
    EXPECT_TRUE(shows("Panel_slot3/Image_good"));
}

// --- gems and materials

TEST_F(SmithyScreens, FourEqualGemsBecomeABetterOne)
{
    login({{"items", {111, 6, 121, 3, 116, 4}}});
    open<UI_combine>();
    // Of 121 there are three where four are needed; of 116 there are four, but nothing better
    // follows level 6. Each shows its own reason, and tapping the button must send nothing.
    for (const auto& [gem, reason] : {std::pair(121, 2917), std::pair(116, 2916)}) {
        tapGood(gem);
        EXPECT_EQ(text("Label_reason"), vq::lang::getStrByID(reason));
        tap("Button_combine");
    }
    tapGood(111);
    EXPECT_EQ(count(111), "2");
    EXPECT_EQ(count(116), "4");
    look("combine");
    // Replies are held back so that the second tap falls into the first request. Just one may be
    // sent, or eight gems would be asked for where there are six.
    server.hold();
    tap("Button_combine");
    tap("Button_combine");
    step(500ms);
    server.release();
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":7,"type":5,"sid":111})"_json));
    EXPECT_EQ(player.getItemNum(111), 2);
    EXPECT_EQ(player.getItemNum(112), 1);
    look("combine_result");
    EXPECT_EQ(text("Label_name"), game.data.gem.bySid(112)->name);
}

TEST_F(SmithyScreens, AGemGoesIntoItsSocketAndThePieceComesApart)
{
    // A piece is given as sid, id, quality and its gems by socket. In equipN the ids stand in
    // order of where they are worn, so piece 9 is at place 2.
    login({{"items", {121, 1}}, {"equip", {{1001, 9, 2, {0, 0, 0}}, {2001, 10, 0, {0, 0, 0}}}}, {"equipN", {10, 9, 0, 0, 0, 0, 0}}});
    open<UI_equipBag>();
    tap(place(1));
    look("embed_empty");
    EXPECT_EQ(bonuses(), 2u);                               // its quality, and one of the design
    tap(button(2));
    tapGood(121, "ListView_gems");
    look("embed_choose");
    tap("Button_embed");
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":7,"type":6,"id":9,"loc":1,"sid":121})"_json));
    EXPECT_EQ(player.getItemNum(121), 0);
    EXPECT_EQ(bonuses(), 3u);
    look("embed_filled");
    tap("ImageView_back");
    EXPECT_TRUE(place(1).find("Image_gem2")->visible());
    look("bag");

    tap(place(1));
    server.forget();
    // The server's answer is fixed beforehand, so that the material won back is known to be 10003.
    server.replyOnce(7, 3, {{"result", 0}, {"sid", 10003}});
    tap("Button_takeApart");
    EXPECT_THAT(server.operations(), IsEmpty());
    tap("Button_ok");
    settle();
    EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":7,"type":3,"id":9})"_json));
    EXPECT_EQ(player.equipBag->getEquipById(9), nullptr);
    // Taking a worn piece apart also has to free the place where it was worn.
    EXPECT_FALSE(player.equipBag->getWornIds().contains(2));
    EXPECT_EQ(player.getItemNum(10003), 1);
    EXPECT_EQ(text("Label_name"), game.data.equipMaterial.bySid(10003)->name);
    look("taken_apart");
    EXPECT_EQ(game.curScene->findUI<UI_gemEmbed>(), nullptr);
    tap("Label_name");
    EXPECT_EQ(place(1).find("Image_equip"), nullptr);       // the other one stays at its place
    EXPECT_NE(place(2).find("Image_equip"), nullptr);

    tap(place(2));
    // The new list no longer has the piece on show, so its screen must close by itself.
    sendHeart({{"equip", Record::array()}});
    EXPECT_EQ(game.curScene->findUI<UI_gemEmbed>(), nullptr);
}

TEST_F(SmithyScreens, ADesignOfTheSeasonIsListedOnItsDaysAndTakesNoGems)
{
    std::string table = *engine::readFile("data/Equipment.tab");
    const auto season = [&](std::int64_t sid, const std::string& days) {
        // Searching from the line break to the tab finds the sid in the first column only; the row
        // then ends at the next line break.
        const std::size_t end = table.find("\r\n", table.find("\n" + std::to_string(sid) + "\t"));
        // The last three characters are two columns of one digit and the tab between them. The new
        // days bring their own tab, so the row keeps its columns.
        table.replace(end - 3, 3, days);                    // in place of "0, 0": always
    };
    season(1001, "2023|11|14\t2023|11|15");                 // the game's clock shows the evening of the 14th
    season(1002, "2023|11|15\t2023|11|20");
    season(1003, "2023|11|10\t2023|11|14");
    ship("data/Equipment.tab", table);
    login({{"equip", {{1001, 9, 2, {0, 0, 0}}}}, {"items", {121, 1}}});
    std::vector<std::int64_t> listed;
    for (const EquipRow* design : designsOf(1, 1)) listed.push_back(design->sid);
    // The first day counts and the last one doesn't: 1001 starts on the 14th and is listed, 1003
    // ends on it and isn't. 1002 begins a day later.
    EXPECT_THAT(listed, ElementsAre(1001, 1004, 1006));
    open<UI_gemEmbed>(9);
    tap(button(1));
    EXPECT_EQ(text("Label_desc"), vq::lang::getStrByID(3519));
}

TEST_F(SmithyScreens, TheBagGrowsToItsLimit)
{
    login({{"equipL", 20}, {"items", {20551, 2}}});
    open<UI_equipBag>();
    EXPECT_TRUE(place(21).find("Image_lock")->visible());
    tap(place(21));
    tap("Button_use");
    settle();
    EXPECT_EQ(player.equipBag->getSize(), 24);
    // One item adds four places, 20 to 24, which is the limit. The second use must be refused
    // before anything is sent or spent.
    tap("Button_use");
    look("bag_largest");
    EXPECT_EQ(server.operations().size(), 1u);
    EXPECT_EQ(player.getItemNum(20551), 1);
    game.curScene->removeAllModalUI();
    tap("ImageView_back");
    EXPECT_FALSE(place(24).find("Image_lock")->visible());
}

TEST_F(SmithyScreens, AllOpensFromTheMenuOverTheBuilding)
{
    // Started apart from the login, since the city has to be furnished on the server before the
    // client asks for it.
    start();
    server.city().furnish();
    login();
    game.curScene->removeAllModalUI();                      // the news
    const BuildingRecord smithy{1011, 2, 16, 1};
    showBuildingScreen(*game.curScene, Building(smithy));
    step(300ms);
    look("smithy");
    // One node for each way in the menu, in the menu's order, by which the screen behind it is
    // recognised. A way moved or added there has to be matched here.
    const std::vector<const char*> insides{"Panel_slot1", "Panel_source1", "Panel_cell4", "Button_kind1"};
    for (std::size_t way = 0; way < insides.size(); ++way) {
        tap(*dynamic_cast<engine::ListView&>(*find("ListView_ways")).item(way));
        EXPECT_TRUE(shows(insides[way]));
        look(std::string("smithy_") + insides[way]);
        tap("ImageView_back");
    }
    tap("Button_moreInfo");
    look("smithy_levels");
    EXPECT_TRUE(shows("Panel_selected"));
}
