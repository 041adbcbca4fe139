#pragma once

#include "config.h"
#include "engine/widgets.h"
#include "vq/lang.h"

// The game's emblem; Korean players see their own.
inline void showLanguageLogo(engine::Image& logo)
{
    if (vq::lang::getCurrentLangID() == vq::lang::Korean) logo.setImage(config.dirUI.common + "logo_korean.png");
}
