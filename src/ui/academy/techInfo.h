#pragma once

#include "ui/ui.h"

// Every level of a research, with the learned one marked.
class UI_techInfo : public UI
{
public:
    explicit UI_techInfo(std::int64_t researchId);
};

// A research in short, with the ways to its levels and to its page.
class UI_researchInfo : public UI
{
public:
    UI_researchInfo(int researchType, std::int64_t researchId);
};
