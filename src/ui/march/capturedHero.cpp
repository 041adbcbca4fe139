/*
 * Opens a popup with its heading at once and fills the list when the server answers. The two
 * public ways in differ in where the lord's id and the heading come from, a tile of the map or a
 * profile; both then go through ask() and show().
 */
#include "ui/march/capturedHero.h"

#include "playerData/lordName.h"
#include "vq/lang.h"
#include "vq/text.h"

using vq::lang::getStrByID;

namespace {

std::string headingFor(const TileInfo& city)
{
    // A tile without an object gives an empty heading, and the constructor then sends no request
    // either.
    if (!city.objInfo) return {};
    const MapObject& lord = *city.objInfo;
    return vq::format(getStrByID(5291), lordName(lord.unionID ? lord.unionName : "", lord.name));
}

}  // namespace

UI_capturedHero::UI_capturedHero(const std::string& title, const std::string& heading)
{
    openPopup("capturedHero.json", title);
    pattern = list("ListView_heroes").takeTemplate("Panel_hero");
    label("Label_lord").setText(heading);
}

UI_capturedHero::UI_capturedHero(const TileInfo& city) : UI_capturedHero(getStrByID(5290), headingFor(city))
{
    if (city.objInfo) ask(city.objInfo->id);
}

void UI_capturedHero::ask(std::int64_t lordID, std::function<void()> hideLoading)
{
    constexpr int prisoners = 4;
    // `alive` keeps the object in memory until the reply, and isValid() stops a late one from
    // filling it. A reply without a result counts as -1, a failure.
    vq::HttpCmd request = vq::worldCommand(prisoners, 0, {{"id", lordID}}, [this, alive = Ref<UI>(this)](const Record& reply) {
        if (isValid() && vq::num(reply, "result", -1) == 0) show(vq::at(reply, "impri"));
    });
    request.hideLoading = std::move(hideLoading);
    vq::httpCmdSequence.send(std::move(request));
}

void UI_capturedHero::show(const Record& heroes)
{
    engine::ListView& rows = list("ListView_heroes");
    for (const Record& hero : heroes) {
        const Ref<Node> row = pattern->clone();
        // The fields come by position: 0 the hero, 1 his lord, 2 the lord's alliance.
        row->get<Label>("Label_hero").setText(vq::text(hero, 0));
        row->get<Label>("Label_lord").setText(lordName(vq::text(hero, 2), vq::text(hero, 1)));
        // Counted before the row is added: in an empty list the first row has 0 before it and gets
        // the stripe, the second has 1 and gets none.
        row->get("Image_stripe").setVisible(rows.count() % 2 == 0);
        rows.append(row);
    }
}

UI_Prison_Info::UI_Prison_Info(std::int64_t playerID) : UI_capturedHero(getStrByID(1315), getStrByID(74026))
{
    ask(playerID, showLoading());
}
