#pragma once

#include "ui/common/tabs.h"
#include "ui/ui.h"

// A page whose tabs, Button_tab1 and so on, each bring a page of their own. That one is made anew whenever its tab is chosen.
class TabbedPage : public UI
{
protected:
    TabbedPage(int count, int chosen = 1, bool repeats = false) : tabs("Button_tab", count, chosen, repeats) {}
    void openTabs(const std::string& layout, const std::string& title);
    virtual Ref<UI> makePage(int tab) = 0;

private:
    void showPage();
    Tabs tabs;
    Ref<UI> page;
};
