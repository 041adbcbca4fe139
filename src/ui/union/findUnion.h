#pragma once

#include "ui/common/tabbedPage.h"

// Where a player without an alliance comes by one: he founds it, joins one, or answers an invitation.
class UI_findUnion : public TabbedPage
{
public:
    enum Tab { CREATE = 1, JOIN, INVITATIONS };
    explicit UI_findUnion(Tab tab = JOIN);

private:
    Ref<UI> makePage(int tab) override;
};
