/*
 * Builds the pages of the made-up alliance from constants and text ids, and ties their controls to
 * steps of the tutorial. The create page leads to the join page, and that to the home page, whose
 * tiles open the shop and the hall of war; help and reinforcement stand apart. Each constructor
 * fills its page and ends by registering its steps with guideSteps. Where a tap opens another page
 * and also calls stepEx, the page is made first, so that it is already listening when the step
 * ends.
 */
#include "ui/guide/guideUnion.h"

#include "dataMgr/guide.h"
#include "game.h"
#include "obj/alliance/unionRecords.h"
#include "player.h"
#include "ui/guide/guideSteps.h"
#include "ui/guide/guideUnionShop.h"
#include "ui/march/march.h"
#include "ui/union/unionHelp.h"
#include "ui/union/unionRow.h"
#include "vq/lang.h"
#include "vq/tables/allianceRows.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

// Ids for getStrByID, not values. The join row and the home page draw on the same constants, so
// name, leader, emblem, members, power and gift level agree on both.
constexpr int leader = 12601, allianceName = 12602, languages = 12603, greeting = 12604;
constexpr int emblem = 3, giftLevel = 10, members = 100, power = 65535, kills = 100;

}  // namespace

// --- joining

UI_guideUnionJoin::UI_guideUnionJoin()
{
    constexpr int joinStep = 1004;
    openPage("findUnion.json", getStrByID(1800));
    tabs.choose(*root, tabs.chosen());
    const Ref<Node> page = loadLayout(config.dirUI.root + "unionJoin.json");
    addCCNode(page);
    vq::uiHelper::labelBind2EditBox(page->get<Label>("Label_search"))->setDefaultText(getStrByID(1255));
    page->get("Panel_pages").setVisible(false);

    UnionInfo info;
    info.name = getStrByID(allianceName);
    info.chairman = getStrByID(leader);
    info.icon = emblem;
    info.language = vq::lang::getCurrentLangID();
    info.number = members;
    info.power = power;
    info.kill = kills;
    info.giftLevel = giftLevel;
    const Ref<Node> row = addUnionRow(page->get<ListView>("ListView_unions"), info);
    for (const char* unused : {"Button_refuse", "Image_notice"}) row->get(unused).setVisible(false);
    Node& join = row->get("Button_join");
    onTap(join, [this] {
        addUI(make<UI_guideUnionMain>());
        close();
    });
    // The whole row stays bright, though only its button is the target. `every` hears all steps,
    // hence the test; it sets the caption before the pointer is bound.
    guideSteps(*this, {{.steps = {joinStep}, .control = join, .lit = *row}}, [](int step) {
        constexpr Color caption{56, 76, 6};
        if (step == joinStep) player.guide->setGuideButtonTxt(getStrByID(1827), caption);
    });
}

UI_guideUnionCreate::UI_guideUnionCreate() : UI_findUnion(CREATE)
{
    constexpr int joinTab = 1005;
    onTap("Button_tab2", [this] {
        addUI(make<UI_guideUnionJoin>());
        close();
        player.guide->stepEx({joinTab});
    });
    guideSteps(*this, {{{joinTab}, "Button_tab2"}});
}

// --- its home page

UI_guideUnionMain::UI_guideUnionMain()
{
    show({.icon = emblem, .name = getStrByID(allianceName), .leader = getStrByID(leader), .members = std::to_string(members),
          .language = getStrByID(languages), .message = getStrByID(greeting), .power = power, .giftLevel = giftLevel});
    follow();
    // Neither row has an `act`, so a tap is left to the tile's own handler.
    guideSteps(*this, {{{3003}, widget(pictureOf(SHOP))}, {{7005}, widget(pictureOf(WAR))}});
}

void UI_guideUnionMain::openTile(Tile tile)
{
    // The hall of war opens without ending a step here; the shop ends 3003 itself. Other tiles do
    // nothing.
    if (tile == WAR) return openHallOfWar();
    if (tile != SHOP) return;
    addUI(make<UI_guideUnionShopMain>());
    player.guide->stepEx({3003});
}

// --- help and soldiers

UI_guideUnionHelp::UI_guideUnionHelp()
{
    constexpr int helpStep = 6006;
    openPage("unionHelp.json", getStrByID(5126));
    showShare(widget("Panel_today"), 3000, 100);
    Node& row = widget("Panel_request");
    row.get<Label>("Label_name").setText(getStrByID(12607));
    row.get<Label>("Label_work").setText(getStrByID(12608));
    // Without a row for this rank the picture of the layout stays.
    if (const UnionRankRow* rank = game.data.unionRank.bySid(3)) row.get<Image>("ImageView_rank").setImage(config.dirUI.common + rank->image);
    showShare(row, 0, 2);
    // `act` takes the place of a handler for the button: the request vanishes and the step ends,
    // all on this page.
    guideSteps(*this, {{.steps = {helpStep}, .control = "Button_help", .lit = row, .act = [this] {
        widget("Panel_request").setVisible(false);
        player.guide->stepEx({helpStep});
    }}});
}

UI_guideReinforce::UI_guideReinforce()
{
    constexpr int chooseSoldiers = 2008;
    openPopup("reinforce.json", getStrByID(1820));
    widget("Panel_soldiers").setVisible(false);
    widget("Label_purpose").setPosition(widget("Image_paper").position());  // it is alone there
    onTap("Button_cancel", [this] { close(); });
    onTap("Button_reinforce", [this] {
        // Read before the march page opens, so that the test below judges the step at the moment
        // of the tap; 0 stands for no current step.
        const int step = player.guide->getCurStep().value_or(0);
        UI_march::openMarchUI(*this, {320, 480, 0}, globalData::MARCH_TYPE::REINFORCE, {.maxNumber = 100},
                              [alive = Ref<UI>(this)](const Army&, std::int64_t, bool) { alive->close(); });
        if (step != chooseSoldiers) vq::sendMsg<MSG::GUIDE_STEP>(step);     // he had gone back: the new page missed it
    });
    guideSteps(*this, {{{chooseSoldiers}, "Button_reinforce"}});
}
