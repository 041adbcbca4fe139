/*
 * Shows alliances three at a time from one of two stores: `all`, which grows batch by batch as the
 * player turns the pages, and `found`, which a search fills in one go. `shown` points to the store
 * on screen, and the page buttons work on that one. When a page is not there yet, showPage() asks
 * for more and is called again by the reply. Joining either makes the player a member or leaves an
 * application.
 */
#include "ui/union/unionJoin.h"

#include "dataMgr/guide.h"
#include "player.h"
#include "ui/common/dialogs.h"
#include "ui/union/enterAlliance.h"
#include "ui/union/unionInfo.h"
#include "ui/union/unionRow.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

constexpr int perPage = 3;
constexpr std::size_t perBatch = 10;

void store(UnionManager& unions, const Record& rows)
{
    for (const Record& row : rows) unions.insertUnion(parseUnionInfo(row));
}

}  // namespace

UI_unionJoin::UI_unionJoin()
{
    openPlain("unionJoin.json");
    all.setInterval(perPage);
    found.setInterval(perPage);
    constexpr int longestName = 8;
    searchText = vq::uiHelper::labelBind2EditBox(label("Label_search"));
    searchText->setDefaultText(getStrByID(1255));
    searchText->setMaxLength(longestName);
    searchText->setOnChangedHandle([this](const std::string& text) {
        if (!text.empty()) return;
        // Emptying the search box is the way back from a search to the full list, which still has
        // its batches.
        shown = &all;
        showPage(UnionManager::FIRST);
    });
    onTap("Button_search", [this] { search(); });
    onTap("Button_first", [this] { showPage(UnionManager::FIRST); });
    onTap("Button_previous", [this] { showPage(UnionManager::PREVIOUS); });
    onTap("Button_next", [this] { showPage(UnionManager::NEXT); });
    requestData(0);
}

void UI_unionJoin::requestData(std::int64_t after)
{
    // An id of 0 asks for the start of the list; with another id the player was turning forward,
    // and the reply completes that step.
    const int turn = after == 0 ? UnionManager::FIRST : UnionManager::NEXT;
    operate(nullptr, allianceChannel, 25, {{"id", std::to_string(after)}}, [this, turn](const Record& reply) {
        const Record& rows = vq::at(reply, "league");
        store(all, rows);
        // A short batch is the last: 7 rows end the list, while 10 leave it open, even if a
        // further request then brings none. The flag is set before showPage(), which may ask for
        // more.
        if (rows.size() < perBatch) all.setAllData(true);
        // If a search has taken over meanwhile, the batch is stored but not drawn.
        if (shown == &all) showPage(turn);
    });
}

void UI_unionJoin::search()
{
    const std::string& name = searchText->getString();
    if (name.empty()) return;
    shown = &found;
    const auto show = [this](const Record&) { showPage(UnionManager::FIRST); };
    operate(&widget("Button_search"), allianceChannel, 24, {{"name", name}}, [this, show](const Record& reply) {
        found.clearData();
        store(found, vq::at(reply, "league"));
        found.setAllData(true);                     // a search has no second batch
        show(reply);
    }, show);
}

void UI_unionJoin::showPage(int turn)
{
    ListView& rows = list("ListView_unions");
    rows.clear();
    const auto page = shown->getData(turn);
    // The list is already empty here and the page number still the old one; both are filled when
    // the reply calls showPage() again.
    if (!page) return requestData(shown->getLastID());
    for (const UnionInfo& info : *page) addOneUnion(info);
    label("Label_page").setText(shown->getCurPage());
}

void UI_unionJoin::addOneUnion(const UnionInfo& info)
{
    const Ref<Node> row = addUnionRow(list("ListView_unions"), info);
    row->get("Button_refuse").setVisible(false);
    onTap(row->get("Button_view"), [this, id = info.id] { addUI(make<UI_unionInfo>(id)); });
    auto& button = row->get<Button>("Button_join");
    // With `join` other than 0 and `hasApply` at 1 the button is disabled and gets no handler.
    // With `join` other than 0 alone it gets caption 1843, and with 0 it keeps the row's own.
    if (info.join != 0 && info.hasApply == 1) return showApplied(button);
    if (info.join != 0) button.setCaption(getStrByID(1843));
    onTap(button, [this, &button, info] { join(button, info); });
}

void UI_unionJoin::showApplied(Button& button)
{
    button.setCaption(getStrByID(1269));
    button.setEnabled(false);
}

// The answer has the alliance's id if he is a member now; without it, the leaders have to accept him first.
void UI_unionJoin::join(Button& button, const UnionInfo& info)
{
    constexpr int joined = 2007;
    // The Ref keeps the button alive until the answer: the player may have turned the page, which
    // clears the rows.
    operate(&button, allianceChannel, 2, {{"id", std::to_string(info.id)}}, [this, &button, row = Ref<Node>(&button)](const Record& reply) {
        if (const std::int64_t alliance = vq::num(reply, "id"); alliance != 0) {
            enterAlliance(*this, alliance);
            player.guide->stepEx({joined});
            return;
        }
        addModalUI(make<UI_successBox>(getStrByID(1888), getStrByID(5116)));
        showApplied(button);
    });
}
