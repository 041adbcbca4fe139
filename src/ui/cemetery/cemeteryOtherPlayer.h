#pragma once

#include "ui/common/tabbedPage.h"

#include <map>

// The cemetery of another player. Each list is fetched once.
class UI_cemeteryOtherPlayer : public TabbedPage
{
public:
    explicit UI_cemeteryOtherPlayer(std::int64_t playerID);

private:
    enum Kind { EXECUTED, FALLEN };                 // as the server counts them
    Ref<UI> makePage(int tab) override;
    std::int64_t playerID;
    std::map<Kind, Record> heroes;
};
