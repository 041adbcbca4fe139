#pragma once

#include "ui/ui.h"

// The ranks of an alliance, and what each may do.
class UI_authorityView : public UI
{
public:
    UI_authorityView();
};

class UI_authorityDetail : public UI
{
public:
    explicit UI_authorityDetail(std::int64_t rank);
};
