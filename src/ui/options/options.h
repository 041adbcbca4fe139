#pragma once

#include "ui/ui.h"

// Volumes and the account.
class UI_options : public UI
{
public:
    UI_options();
    void heartbeat(double dt) override;
    void onRemove() override;

private:
    struct Volume {
        engine::Slider* slider;
        int applied;
        void (engine::Audio::*apply)(double share);
    };
    void addVolume(const std::string& name, int volume, void (engine::Audio::*apply)(double share));
    void applyVolumes();                            // what has changed is heard at once
    std::vector<Volume> volumes;                    // music, effects
};
