#pragma once

#include "engine/pictures.h"
#include "engine/widgets.h"

#include <string>

// Glows that invite a tap. Each is added to the node it is for, unless it says otherwise.
namespace vq::uiEffect {

engine::Ref<engine::Image> innerGlow(engine::Node& node, int kind);      // pulses over the whole node
engine::Ref<engine::Image> btnUpgrade(engine::Node& node);               // a shine runs over a button

// A light that pulses over exactly the opaque shape of the picture; the caller adds it to the picture.
engine::Ref<engine::Image> inLight(const engine::Image& picture, int kind);
engine::Ref<engine::Image> outLight1(const std::string& figureCode);     // halo of a mansion figure
void setLabelAni(engine::Label& label, std::string first, std::string second);   // the two texts take turns, second first

}  // namespace vq::uiEffect
