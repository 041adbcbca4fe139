#pragma once

#include "ui/common/tabs.h"
#include "ui/ui.h"
#include "vq/uiHelper.h"

struct PlayerInfo;

// Officers find and invite players, answer applicants and take back invitations. The pages keep what they show.
class UI_unionInviteMember : public UI
{
public:
    enum Page { RECRUIT = 1, APPLICANTS, SENT };
    explicit UI_unionInviteMember(Page page = RECRUIT);

private:
    void showPage();
    void search();
    Ref<Node> addPlayer(Page page, const PlayerInfo& info);
    void showInvited(engine::Button& button);
    void answer(engine::Button& button, const Ref<Node>& row, int type, std::int64_t id);      // the row goes when it is done
    ListView& rows(int page) { return list("ListView_page" + std::to_string(page)); }

    Tabs tabs;
    Ref<Node> pattern;                              // of a player's row
    Ref<vq::uiHelper::EditboxCtrl> name;
};
