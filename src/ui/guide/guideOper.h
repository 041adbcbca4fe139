#pragma once

#include "dataMgr/guide.h"
#include "scene/city/buildingView.h"
#include "ui/guide/guideScreen.h"

// The pointer of the tutorial: an arrow at the control that the player must tap, with all around it shaded. It follows the
// control wherever the screen takes it, brings it into view, and is away while the control isn't there.
class UI_guideOper : public GuideScreen
{
public:
    explicit UI_guideOper(const GuideRow& row);
    void onBind2Node(GuideTarget aim);
    void setTxt(const std::string& text, engine::Color color);
    bool leadsOn() const override;

private:
    enum Type { ANYWHERE = 2, PLOT = 4 };                   // any other: a control
    void startRow();
    void pointAtPlot();
    void textRead() override;
    void stepNext(bool byTouch);
    void follow();
    void place(const engine::Rect& target, const engine::Rect& lit);
    void showPointer(bool shown);
    void targetTouched(const engine::Touch& touch);

    GuideTarget target;
    Ref<BuildingView> plot;                                 // of a PLOT row
    bool bound = false, reachable = false;
    Ref<Node> pointedAt;                                    // was brought into view
    double rests = 0;                                       // seconds until it takes another tap
    std::vector<Ref<engine::Panel>> shades;                 // left, right, below, above
};
