/*
 * Shows a rating on three star images: the first `stars` are lit, the rest dim.
 */
#include "ui/campaign/stars.h"

#include "config.h"
#include "engine/widgets.h"

void showStars(engine::Node& place, int stars)
{
    for (int n = 1; n <= 3; ++n)
        place.get<engine::Image>("Image_star" + std::to_string(n)).setImage(config.dirUI.common + (n <= stars ? "ui_barrack_starHigh.png" : "ui_barrack_starLow.png"));
}
