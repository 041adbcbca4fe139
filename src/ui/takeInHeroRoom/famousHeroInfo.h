#pragma once

#include "ui/hero/heroPage.h"

struct HeroRow;

// A famous hero: where he comes from, what he can, and whom he serves.
class UI_famousHeroInfo : public HeroPage
{
public:
    explicit UI_famousHeroInfo(const HeroRow& hero, const std::string& position = {});
};
