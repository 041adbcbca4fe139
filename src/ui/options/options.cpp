/*
 * Shows the sound volumes and the account. Each volume pairs a slider with the value last given to
 * the audio service; heartbeat compares the two, so a drag and a tapped step image take the same
 * path. The player's settings are written when the page is removed.
 */
#include "ui/options/options.h"

#include "game.h"
#include "player.h"
#include "thirdSdk/sdkHelper.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

UI_options::UI_options()
{
    openPage("options.json", getStrByID(10706));
    addVolume("music", player.getMusicVol(), &Audio::setMusicVolume);
    addVolume("effect", player.getEffectVol(), &Audio::setEffectVolume);
    label("Label_account").setText(vq::format(getStrByID(5469), game.sdkHelper->getPlatformName()));
    onTap("Button_logout", [this] {
        UI_msgBox::ask(*this, 10753, 5476, [] { game.sdkHelper->logout(); });
    });
}

void UI_options::addVolume(const std::string& name, int volume, void (Audio::*apply)(double share))
{
    auto& slider = widget<Slider>("Slider_" + name);
    slider.setPercent(volume);
    volumes.push_back({&slider, volume, apply});
    // Reads the slider at the moment of the tap, so taps add up.
    const auto step = [&slider](int change) { return [&slider, change] { slider.setPercent(slider.percent() + change); }; };
    onTap("Image_" + name + "Less", step(-10));
    onTap("Image_" + name + "More", step(10));
}

void UI_options::heartbeat(double dt)
{
    UI::heartbeat(dt);
    applyVolumes();
}

void UI_options::applyVolumes()
{
    for (Volume& volume : volumes) {
        if (volume.slider->percent() == volume.applied) continue;
        volume.applied = volume.slider->percent();
        (game.services.audio.get()->*volume.apply)(volume.applied / 100.0);
    }
}

void UI_options::onRemove()
{
    // Catches a change made since the last heartbeat, because `applied` is what gets saved below.
    applyVolumes();
    // Front and back rely on the constructor adding music before effects.
    player.setMusicVolume(volumes.front().applied);
    player.setEffectVolume(volumes.back().applied);
    UI::onRemove();
}
