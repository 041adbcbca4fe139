/*
 * Sends the entered gift code and announces the result. showOutcome is a free function that works
 * from the reply and the game data alone, so it needs nothing of the page.
 */
#include "ui/options/codeOption.h"

#include "game.h"
#include "playerData/reward.h"
#include "vq/hints.h"
#include "vq/lang.h"
#include "vq/tables/itemRows.h"

using vq::lang::getStrByID;

namespace {

void showOutcome(const Record& reply)
{
    static const std::map<std::int64_t, int> hints{{1, 7004}, {67, 7003}, {78, 7005}, {79, 7006}, {81, 7007}};
    // A missing result becomes -1, which has no hint and is not 0, so nothing is shown.
    const auto result = vq::num(reply, "result", -1);
    if (const auto refused = hints.find(result); refused != hints.end()) vq::showMsg(refused->second);
    if (result != 0) return;

    std::vector<Reward> gifts;
    // Resources arrive under their own codes, and amounts of 0 are left out.
    for (const ResInfoRow& resource : game.data.resInfo)
        if (const std::int64_t amount = vq::num(reply, resource.code); amount > 0) gifts.push_back(rewardOf(resource.sid, amount));
    const std::vector<std::int64_t> sids = vq::numbers(vq::at(reply, "objid")), counts = vq::numbers(vq::at(reply, "objnum"));
    // The two lists are read in pairs up to the shorter one: three ids with two counts give two
    // gifts.
    for (std::size_t i = 0; i < std::min(sids.size(), counts.size()); ++i) gifts.push_back(rewardOf(sids[i], counts[i]));
    constexpr int redeemed = 7009;
    vq::showMsg(redeemed, rewardText(gifts));
}

}  // namespace

UI_codeOption::UI_codeOption()
{
    constexpr int longest = 64;
    openPage("packageCode.json", getStrByID(74001));
    code = vq::uiHelper::labelBind2EditBox(label("Label_code"));
    code->setMaxLength(longest);
    onTap("Button_redeem", [this] { redeem(); }, "buy.wav");
}

// The player may go on meanwhile: the gift is announced wherever he is.
void UI_codeOption::redeem()
{
    request.send(vq::operation(22, 12, {{"exchangecode", code->getString()}}, showOutcome));
}
