#include "ui/shop/presentList.h"

#include "dataMgr/serverMgr.h"
#include "game.h"
#include "obj/alliance/unionDataUse.h"
#include "player.h"
#include "thirdSdk/sdkHelper.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

UI_PresentList::UI_PresentList(std::string productId_) : productId(std::move(productId_))
{
    openPage("presentList.json", getStrByID(12303));
    label("Label_header").setText(getStrByID(12301));
    title = list("ListView_members").takeTemplate("Panel_title");
    member = list("ListView_members").takeTemplate("Panel_member");
    auto& alliance = untilRemoved(std::make_shared<UnionDataUse>());
    alliance.prepare(dirtyType::MEMBER, [this] { fill(); }, [this] { return showLoading(); });
    fill();
}

void UI_PresentList::fill()
{
    ListView& rows = list("ListView_members");
    rows.clear();
    const auto addRow = [&rows](const Node& pattern, const UnionRankRow& rank, const std::string& name) -> Node& {
        const Ref<Node> row = pattern.clone();
        row->get<Image>("ImageView_rank").setImage(config.dirUI.common + rank.image);
        row->get<Label>("Label_name").setText(name);
        rows.append(row);
        return *row;
    };
    for (const UnionRankRow& rank : game.data.unionRank) {
        addRow(*title, rank, rank.name);
        for (const Member& each : player.getAlliance()->getMembersByRank(static_cast<int>(rank.sid))) {
            auto& button = addRow(*member, rank, each.name).get<Button>("Button_give");
            button.setCaption(getStrByID(12302));
            onTap(button, [this, id = each.id] {
                game.sdkHelper->buyDiamonds(id, productId, player.serverMgr->getMyServerID());
            });
        }
    }
}
