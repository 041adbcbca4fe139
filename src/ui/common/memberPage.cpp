#include "ui/common/memberPage.h"

#include "game.h"
#include "obj/alliance/unionDataUse.h"
#include "player.h"
#include "vq/common.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

void MemberPage::openMembers(const Differences& differences)
{
    page = differences;
    openPage("memberPage.json", page.title);
    label("Label_header").setText(getStrByID(page.header));
    title = list("ListView_members").takeTemplate("Panel_title");
    member = list("ListView_members").takeTemplate("Panel_member");
    auto& alliance = untilRemoved(std::make_shared<UnionDataUse>());
    alliance.prepare(dirtyType::MEMBER, [this] { fill(); }, [this] { return showLoading(); });
}

void MemberPage::fill()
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
            Node& row = addRow(*member, rank, vq::common::omitString(each.name, page.longestName));
            row.get<Label>("Label_power").setText(each.power);
            auto& button = row.get<Button>("Button_choose");
            button.setCaption(getStrByID(page.button));
            button.setVisible(page.alsoMyself || each.id != player.getID());
            onTap(button, [this, id = each.id, &button] { chosen(id, button); });
        }
    }
}
