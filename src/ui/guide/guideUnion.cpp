#include "ui/guide/guideUnion.h"

#include "dataMgr/guide.h"
#include "game.h"
#include "player.h"
#include "ui/guide/guideSteps.h"
#include "ui/guide/guideUnionShop.h"
#include "ui/guide/guideUnionWar.h"
#include "ui/hallOfWar/hallOfWar.h"
#include "ui/march/march.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

constexpr int leader = 12601, allianceName = 12602, languages = 12603, greeting = 12604;
constexpr int giftLevel = 10, members = 100;
constexpr const char* power = "65535";

void showShare(Node& place, int part, int whole, double percent)
{
    place.get<Label>("Label_share").setText(vq::format("%d/%d", part, whole));
    place.get<ProgressBar>("ProgressBar_share").setPercent(percent);
}

}  // namespace

// --- joining

UI_guideUnionJoin::UI_guideUnionJoin()
{
    constexpr int joinStep = 1004;
    openPage("guideUnionJoin.json", getStrByID(1800));
    label("Label_chairman").setText(getStrByID(1812) + "：" + getStrByID(leader));
    label("Label_name").setText(vq::format(getStrByID(3626), getStrByID(allianceName)));
    const LanguageTypeRow* language = game.data.languageType.bySid(vq::lang::getCurrentLangID());
    label("Label_language").setText(getStrByID(1267) + (language ? language->name : std::string()));
    label("Label_members").setText(vq::format("%d/100", members));
    label("Label_power").setText(power);
    label("Label_gift").setText(vq::format(getStrByID(1826), giftLevel));
    label("Label_kills").setText(vq::format(getStrByID(1842), 100));
    vq::uiHelper::labelBind2EditBox(label("Label_search"))->setDefaultText(getStrByID(1255));
    onTap("Button_join", [this] {
        addUI(make<UI_guideUnionMain>());
        close();
    });
    guideSteps(*this, {{.steps = {joinStep}, .control = "Button_join", .lit = "Image_row"}}, [](int step) {
        constexpr Color caption{56, 76, 6};
        if (step == joinStep) player.guide->setGuideButtonTxt(getStrByID(1827), caption);
    });
}

// --- its home page

UI_guideUnionMain::UI_guideUnionMain()
{
    struct Tile {
        const char* icon;
        int name;
    };
    constexpr Tile tiles[] = {{"alliance_22.png", 1823}, {"alliance_25.png", 1817}, {"alliance_28.png", 1820},
                              {"alliance_27.png", 1819}, {"alliance_32.png", 1824}, {"alliance_29.png", 1821}};
    openPage("guideUnionMain.json", getStrByID(1800));
    label("Label_chairman").setText(getStrByID(1260) + getStrByID(leader));
    label("Label_name").setText(getStrByID(1261) + getStrByID(allianceName));
    label("Label_power").setText(power);
    label("Label_language").setText(getStrByID(languages));
    label("Label_members").setText(members);
    label("Label_message").setText(getStrByID(greeting));
    label("Label_gift").setText(vq::format(getStrByID(1826), giftLevel));
    for (int place = 1; const Tile& tile : tiles) {
        Node& panel = widget(std::to_string(place++));
        panel.get<Image>("Image_icon").setImage(config.dirUI.common + tile.icon);
        panel.get<Label>("Label_text").setText(getStrByID(tile.name));
    }
    Node &war = widget("1").get("Image_bg"), &shop = widget("2").get("Image_bg");
    onTap(war, [this] { openWar(); });
    onTap(shop, [this] { openShop(); });
    guideSteps(*this, {{{3003}, shop}, {{7005}, war}});
}

void UI_guideUnionMain::openWar()
{
    if (player.guide->isFinished()) return addUI(make<UI_hallOfWar>(getStrByID(5125)));
    addUI(make<UI_guideAllianceWar>());
    player.guide->stepEx({7005});
}

void UI_guideUnionMain::openShop()
{
    addUI(make<UI_guideUnionShopMain>());
    player.guide->stepEx({3003});
}

// --- help and soldiers

UI_guideUnionHelp::UI_guideUnionHelp()
{
    constexpr int helpStep = 6006;
    openPage("unionHelp.json", getStrByID(5126));
    showShare(widget("Panel_today"), 3000, 100, 100);
    Node& row = widget("Panel_request");
    row.get<Label>("Label_name").setText(getStrByID(12607));
    row.get<Label>("Label_work").setText(getStrByID(12608));
    if (const UnionRankRow* rank = game.data.unionRank.bySid(3)) row.get<Image>("ImageView_rank").setImage(config.dirUI.common + rank->image);
    showShare(row, 0, 2, 0);
    guideSteps(*this, {{.steps = {helpStep}, .control = "Button_help", .lit = row, .act = [this] {
        widget("Panel_request").setVisible(false);
        player.guide->stepEx({helpStep});
    }}});
}

UI_guideReinforce::UI_guideReinforce()
{
    openPopup("reinforce.json", getStrByID(1820));
    guideSteps(*this, {{.steps = {2008}, .control = "Button_reinforce", .act = [this] {
        UI_march::openMarchUI(*this, {320, 480, 0}, globalData::MARCH_TYPE::REINFORCE, {.maxNumber = 100},
                              [alive = Ref<UI>(this)](const Army&, std::int64_t, bool) { alive->close(); });
    }}});
}
