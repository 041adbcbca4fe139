#pragma once

#include "ui/guide/guideScreen.h"

// A dialogue of the tutorial: somebody speaks, and a tap anywhere goes on.
class UI_guideDlg : public GuideScreen
{
public:
    explicit UI_guideDlg(const GuideRow& row);

private:
    void showRow();
    void textRead() override;
    void stepNext();

    bool clickable = true;
};
