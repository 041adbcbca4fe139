/*
 * Builds a plate as wide as its text: the label comes first, because its measured width plus
 * `room.width` sets the plate's, and is then centred on it.
 */
#include "scene/kingdom/namePlate.h"

#include "config.h"

using namespace engine;

Ref<Image> makeNamePlate(const std::string& name, Color color, double letters, Size room)
{
    auto plate = make<Image>(config.dirUI.map + "name_bg.png");
    auto label = make<Label>(name, letters);
    label->setTextColor(color);
    plate->setSlice({14, 10, 14, 10});
    plate->setSize(label->size().width + room.width, room.height);
    label->setPosition(plate->size().width / 2, plate->size().height / 2);
    plate->addChild(label);
    return plate;
}
