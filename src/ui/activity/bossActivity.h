#pragma once

#include "ui/ui.h"

class EventPage;
struct BossActivityRow;

// The hunt for elite bosses: what it brings, and its rules.
class UI_bossActivity : public UI
{
public:
    UI_bossActivity();

private:
    void showHunt(EventPage& page, const BossActivityRow& hunt);
};
