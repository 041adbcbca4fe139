#pragma once

#include "engine/pictures.h"
#include "engine/widgets.h"

#include <string>

// Glows that invite a tap. Each is added to the node it is for, unless it says otherwise.
namespace vq::uiEffect {

engine::Ref<engine::Image> spinner();                                    // something is on its way; the caller adds it
engine::Ref<engine::Image> innerGlow(engine::Node& node, int kind);      // pulses over the whole node
engine::Ref<engine::Image> btnUpgrade(engine::Node& node);               // a shine runs over a button

// A light that pulses over exactly the opaque shape of the picture; the caller adds it to the picture.
engine::Ref<engine::Image> inLight(const engine::Image& picture, int kind);
engine::Ref<engine::Image> outLight1(const std::string& figureCode);     // halo of a mansion figure
engine::Ref<engine::Image> outLight2(const std::string& image);          // any picture as a halo
engine::Ref<engine::Image> outLight(const engine::Image& picture);       // a pulsing ring around its shape
engine::Ref<engine::Image> inLight1(const engine::Image& picture, int kind);     // as inLight, over the whole box
engine::Ref<engine::Image> inLight2(const engine::Image& picture, int kind);     // as inLight, as large as the picture
engine::Ref<engine::Image> BuildInLight(const engine::Image& picture, double seconds);   // fades out once
engine::Ref<engine::Node> particleSysQ(double seconds, engine::Size building);   // sparks of a building that was built
engine::Ref<engine::Image> brightTail();

// Fills a panel with a looping light while something waits for the player there.
struct Sequence {
    const char* group;
    const char* name;
    int frames;
    double frameTime;
};
void loopIn(engine::Node& panel, bool playing, const Sequence& sequence);
void outGlow(engine::Node& node, int frames, double framesPerSecond);    // a shine beside btnUpgrade's, at a fixed size
void setLabelAni(engine::Label& label, std::string first, std::string second);   // the two texts take turns, second first

}  // namespace vq::uiEffect
