#pragma once

#include "dataMgr/friendMgr.h"
#include "ui/ui.h"
#include "vq/uiHelper.h"

// The chat's pages about friends: inviting one by name, the open invitations, and what became of a removal.
class UI_chatRoom_search : public UI
{
public:
    UI_chatRoom_search();

private:
    Ref<vq::uiHelper::EditboxCtrl> input;
};

class UI_chatRoom_invites : public UI
{
public:
    UI_chatRoom_invites();

private:
    void fill();
    void add(FriendMgr::List type, int title);
    Ref<Node> title, invitation;                    // rows
};

class UI_chatRoom_delete : public UI
{
public:
    explicit UI_chatRoom_delete(const std::string& name);
    void answered(std::int64_t result);

private:
    std::string name;
};
