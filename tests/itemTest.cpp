#include "clientTest.h"

#include "dataMgr/vipStatus.h"
#include "dataMgr/serverMgr.h"
#include "obj/cdBox.h"
#include "player.h"
#include "scene/scene.h"
#include "ui/common/buyAndUseItem.h"
#include "ui/item/itemUsedFunc.h"

using engine::make;
using testing::ElementsAre;
using testing::IsEmpty;

class Items : public ClientTest
{
protected:
    template <class T, class... Args> Ref<T> open(Args&&... args)
    {
        auto screen = make<T>(std::forward<Args>(args)...);
        game.curScene->addUI(screen);
        step(300ms);
        settle();
        server.forget();
        return screen;
    }
    static void use(std::int64_t sid, const Record& reply) { itemUsedFunc(*game.data.item.bySid(sid), reply); }
};

// --- the dialog before an act that costs an item

TEST_F(Items, ADialogUsesTheItemForItsCaller)
{
    login({{"items", {20351, 2}}});
    int renamed = 0;
    for (const int result : {0, 4}) {                       // the second time the server refuses
        open<UI_buyAndUseItem>(20351, 1, UI_buyAndUseItem::Callback(), Record(), Record{{"param", "Aldwin"}}, [&] { ++renamed; });
        look("buyAndUseItem_owned");
        EXPECT_FALSE(shows("Label_price"));
        server.replyOnce(14, 1, {{"result", result}});
        tap("Button_use");
        EXPECT_EQ(game.curScene->findUI<UI_buyAndUseItem>(), nullptr);
        settle();
        EXPECT_THAT(server.operations(), ElementsAre(R"({"channel":14,"type":1,"sid":20351,"gold":0,"param":"Aldwin"})"_json));
        EXPECT_EQ(renamed, 1);
        EXPECT_EQ(player.getItemNum(20351), 1);
    }
}

TEST_F(Items, ADialogHandsThePriceOfWhatIsMissingToItsCaller)
{
    login({{"items", Record::array()}, {"gold", 499}});     // a talent reset costs 500
    std::vector<Record> answers;
    open<UI_buyAndUseItem>(20201, 1, [&](std::int64_t price, const Record& param) { answers = {price, param}; }, Record("mine"));
    look("buyAndUseItem_missing");
    EXPECT_EQ(text("Label_price"), "500");
    tap("Button_use");
    tap("Button_cancel");                                   // no way to the diamond shop
    EXPECT_THAT(answers, IsEmpty());
    player.addResource("gold", 1);
    tap("Button_use");
    settle();
    EXPECT_THAT(answers, ElementsAre(500, "mine"));
    EXPECT_THAT(server.operations(), IsEmpty());
    EXPECT_EQ(player.getResource("gold"), 500);
}

// --- what the use of an item changes

TEST_F(Items, AReplyChangesOnlyWhatItNames)
{
    login({{"vip", {1, 0, 50, 1}}, {"x", 100}, {"y", 400}});
    constexpr std::int64_t vipCard = 20001, vipPoints = 20051, teleport = 20302, shield = 23001, veil = 23011;
    use(shield, {{"cd", {600, 28800}}});
    use(veil, {{"cd", {60, 90}}});
    use(vipCard, {{"cd", "3600"}});
    use(vipPoints, {{"res", {0, "25"}}});
    use(teleport, {{"x", 7}, {"y", 9}, {"k", 1}});
    const auto check = [] {
        EXPECT_EQ(player.cdBox->getCDInfo(CDTYPE::PEACE).cd, 600);
        EXPECT_EQ(player.cdBox->getCDInfo(CDTYPE::PEACE).total_cd, 28800);
        EXPECT_EQ(player.cdBox->getCD(CDTYPE::FORBIDVIEW), 60);
        EXPECT_EQ(player.vipStatus->getCD(), 3600);
        EXPECT_EQ(player.vipStatus->getPoints(), 25);
        EXPECT_EQ(player.serverMgr->getMyPosition().x, 7);
    };
    check();
    for (const std::int64_t sid : {shield, veil, vipCard, vipPoints, teleport}) use(sid, {{"result", 0}});
    check();
}
