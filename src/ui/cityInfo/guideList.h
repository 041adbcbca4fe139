#pragma once

#include "ui/cityInfo/queueIcon.h"
#include "ui/ui.h"

// The column of queue icons in the city: builder, trainer and researcher; below them, behind a switch, doctor, trap maker
// and smith while there is something for them. A tap tells about the queue and leads to its building.
class UI_guideList : public UI
{
public:
    UI_guideList();
    void heartbeat(double dt) override;

private:
    static constexpr std::size_t fixed = 3;         // icons that are always there
    void refresh(QueueIcon& icon);
    void arrange();
    bool wanted(const QueueIcon& icon) const;
    void tapped(const Queue& queue);
    void leadToBuildList(int area, int step);

    std::vector<Ref<QueueIcon>> icons;
    std::vector<engine::Vec> places;                // of those behind the switch
    engine::Vec switchPlace;
    double packedHeight = 0;
    bool pulledDown = false;
};
