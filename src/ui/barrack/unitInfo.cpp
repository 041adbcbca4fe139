/*
 * Shows the figures, ratings and bonuses of one kind of unit and lets the player dismiss some of
 * them. The constructor fills the layout from the UnitInfo, then adds ratings and bonuses to one
 * shared list, so the order of those two calls is the order on the screen. The chosen number goes
 * from the chooser through a confirmation box to the server. If the request is accepted, the
 * opener is told through `dismissed` before the pop-up closes; if it fails, that callback is
 * skipped.
 */
#include "ui/barrack/unitInfo.h"

#include "game.h"
#include "player.h"
#include "playerData/globalData.h"
#include "playerData/helper.h"
#include "ui/common/tableRows.h"
#include "ui/frame/popFrame.h"
#include "ui/msgBox/msgBox.h"
#include "vq/common.h"
#include "vq/lang.h"
#include "vq/tables/heroRows.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

UnitInfoPopup::UnitInfoPopup(UnitInfo info_) : info(std::move(info_))
{
    addChildUI(make<UI_popFrame2>(info.texts.name));
    openPlain("soldierInfo.json");
    widget<Image>("ImageView_unit").setImage(info.texts.picture);
    label("Label_name").setText(info.texts.name);
    label("Label_type").setText(info.texts.type);
    label("Label_strong").setText(info.texts.strong);
    label("Label_weak").setText(info.texts.weak);
    label("Label_number").setText(vq::format(getStrByID(1017), info.owned));
    label("Label_upkeep").setText(vq::format(getStrByID(1018), info.upkeep));
    label("Label_power").setText(vq::format(getStrByID(1019), info.power));
    label("Label_load").setText(vq::format(getStrByID(1020), info.load));
    addRatings();
    addBonuses();

    widget<Button>("ImageView_dismiss").setCaption(getStrByID(info.dismissCaption));
    // Nothing is chosen yet. The chooser's callback enables the button once the count is above
    // zero and disables it again at zero, so a tap doesn't reach dismiss() with nothing to send.
    setEnabled("ImageView_dismiss", false);
    onTap("ImageView_dismiss", [this] { dismiss(); });
    chooser.open(widget("Panel_number"), info.dismissable, [this] { setEnabled("ImageView_dismiss", chooser.count() > 0); });
}

void UnitInfoPopup::addRatings()
{
    ListView& rows = list("ListView_info");
    const Ref<Node> pattern = rows.takeTemplate("Panel_rating");
    for (std::size_t i = 0; i < info.ratings.size(); ++i) {
        const Ref<Node> row = pattern->clone();
        row->get<Label>("Label_rating").setText(getStrByID(1026 + static_cast<int>(i)));
        // A rating of 3 changes stars 1 to 3 and leaves the fourth as the template has it. The cap
        // keeps a higher rating from asking for a fifth star.
        for (int star = 1; star <= std::min(info.ratings[i], 4); ++star)
            row->get<Image>("ImageView_star" + std::to_string(star)).setImage(config.dirUI.common + "ui_barrack_starHigh.png");
        rows.append(row);
    }
}

void UnitInfoPopup::addBonuses()
{
    TableRows rows(list("ListView_info"));
    rows.title(getStrByID(1013));
    rows.setColumns({{3, Align::left}, {1, Align::right}});
    for (const auto& [source, title] : {std::pair{globalData::RESEARCH, 1433}, {globalData::HERO, 5483}, {globalData::BUILDBUFF, 1016}}) {
        rows.heading({getStrByID(title), ""});
        bool any = false;
        for (const std::int64_t id : info.attributes) {
            const std::int64_t bonus = player.helper->getAttrAddn(id, source);
            if (bonus == 0) continue;
            const AttrRow* attribute = game.data.attr.bySid(id);
            rows.row({attribute ? attribute->desc : std::string(), vq::common::percentText(bonus, vq::common::Plus::never)});
            any = true;
        }
        if (!any) rows.row({getStrByID(5147), ""});
    }
}

void UnitInfoPopup::dismiss()
{
    const MsgBoxTexts texts{getStrByID(info.askTitle), getStrByID(info.askText), getStrByID(info.askOK), getStrByID(2412)};
    // The box answers after this method has returned; `alive` keeps the pop-up from being
    // destroyed while the box holds the callback.
    addModalUI(make<UI_msgBox>(texts, [this, alive = Ref<UI>(this)] {
        const std::int64_t number = chooser.count();
        // A copy, so that `info.which` stays as it was given and "num" is added for this request
        // alone.
        Record fields = info.which;
        fields["num"] = number;
        const auto leave = [this](const Record&) {
            close();
            vq::sendMsg<MSG::CLOSE_WINDOW>(info.window);
        };
        operate(nullptr, 5, info.operation, fields,
                [this, number, leave](const Record& reply) {
                    info.dismissed(number);
                    leave(reply);
                },
                leave);
    }));
}
