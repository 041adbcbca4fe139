/*
 * Swaps one child page for a newly made one whenever the tabs report a change.
 */
#include "ui/common/tabbedPage.h"

void TabbedPage::openTabs(const std::string& layout, const std::string& title)
{
    openPage(layout, title);
    tabs.wire(*root, [this] { showPage(); });
    showPage();
}

void TabbedPage::showPage()
{
    if (page) removeChildUI(page.get());
    page = makePage(tabs.chosen());
    addChildUI(page);
}
