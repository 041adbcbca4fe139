#pragma once

#include "ui/ui.h"

struct MailInfo;

// The reader: one mail of a box, with the way to its neighbours. What stands in it depends on its type (mailViews.h).
class UI_mailContent : public UI
{
public:
    UI_mailContent(int box, std::int64_t id);

private:
    friend class MailPage;                          // fills it
    void show(std::int64_t id);
    void turn(int step);
    void remove();

    int mailType;                                   // the box
    std::int64_t id = 0;
};
