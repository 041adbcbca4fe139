#pragma once

#include "obj/alliance/unionManager.h"
#include "ui/ui.h"
#include "vq/uiHelper.h"

// Turns the pages of the kingdom's alliances, or of those that a search has found.
class UI_unionJoin : public UI
{
public:
    UI_unionJoin();

private:
    void requestData(std::int64_t after);
    void search();
    void showPage(int turn);
    void addOneUnion(const UnionInfo& info);
    void join(engine::Button& button, const UnionInfo& info);
    void showApplied(engine::Button& button);

    UnionManager all, found;
    UnionManager* shown = &all;
    Ref<vq::uiHelper::EditboxCtrl> searchText;
};
