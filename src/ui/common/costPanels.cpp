/*
 * Writes costs against stocks into numbered panels and makes their icons open the matching items.
 * Both jobs go by the order of `orderResources`.
 */
#include "ui/common/costPanels.h"

#include "ui/item/resourceItem.h"
#include "vq/common.h"
#include "vq/uiHelper.h"

using namespace engine;

Node& costPanel(Node& panels, std::size_t i)
{
    return panels.get("Panel_cost" + std::to_string(i + 1));
}

void showCosts(Node& panels, const Costs& costs, const Costs& stocks)
{
    const auto shortNumber = [](std::int64_t number) { return vq::common::changeNumUnit(static_cast<double>(number)); };
    for (std::size_t i = 0; i < orderResources.size(); ++i) {
        // The panel follows the display order, but the amounts are indexed by the resource itself,
        // so the two numbers may differ.
        const auto place = static_cast<std::size_t>(orderResources[i]);
        costPanel(panels, i).get<Label>("Label_cost").setText(shortNumber(costs.at(place)) + "/" + shortNumber(stocks.at(place)));
    }
}

void offerResources(UI& asking, Node& panels, bool closesAsking)
{
    for (std::size_t i = 0; i < orderResources.size(); ++i)
        costPanel(panels, i).get("ImageView_icon").onTouch([&asking, closesAsking, i](const Touch& touch) {
            // Closing the screen may release it together with the icon being handled; this
            // reference keeps it until the handler ends.
            const Ref<UI> alive(&asking);
            // Runs for every phase of the touch, so it must stand before the return.
            vq::uiHelper::btnImgTouched(touch);
            if (!touch.ended()) return;
            asking.addUI(make<UI_resourceItem>(orderResources[i]));
            if (closesAsking) asking.close();
        });
}
