#include "ui/march/capturedHero.h"

#include "playerData/lordName.h"
#include "vq/lang.h"
#include "vq/text.h"

using vq::lang::getStrByID;

UI_capturedHero::UI_capturedHero(const TileInfo& city)
{
    constexpr int prisoners = 4;
    openPopup("capturedHero.json", getStrByID(5290));
    pattern = list("ListView_heroes").takeTemplate("Panel_hero");
    if (!city.objInfo) return;
    const MapObject& lord = *city.objInfo;
    label("Label_lord").setText(vq::format(getStrByID(5291), lordName(lord.unionID ? lord.unionName : "", lord.name)));
    vq::httpCmdSequence.send(vq::worldCommand(prisoners, 0, {{"id", lord.id}}, [this, alive = Ref<UI>(this)](const Record& reply) {
        if (isValid() && vq::num(reply, "result", -1) == 0) show(vq::at(reply, "impri"));
    }));
}

void UI_capturedHero::show(const Record& heroes)
{
    engine::ListView& rows = list("ListView_heroes");
    for (const Record& hero : heroes) {
        const Ref<Node> row = pattern->clone();
        row->get<Label>("Label_hero").setText(vq::text(hero, 0));
        row->get<Label>("Label_lord").setText(lordName(vq::text(hero, 2), vq::text(hero, 1)));
        row->get("Image_stripe").setVisible(rows.count() % 2 == 0);
        rows.append(row);
    }
}
