#pragma once

#include "ui/common/tabs.h"
#include "ui/ui.h"

#include <array>
#include <optional>

// What each member has given to the alliance and spent in its shop, and who bought what.
class UI_unionShopHistory : public UI
{
public:
    UI_unionShopHistory();

private:
    enum Tab { RANKING = 1, PURCHASES };
    void tabPage();
    void show();
    void showRanking(const Record& members);
    void showPurchases(const Record& purchases);
    Tabs tabs{"Button_tab", PURCHASES, RANKING};
    std::array<std::optional<Record>, PURCHASES> rows;      // by tab, once the server has told them
};
