#pragma once

#include "dataMgr/chatRoom.h"
#include "ui/ui.h"

// What the player can do with the sender of a chat line.
class UI_chatOperMore : public UI
{
public:
    explicit UI_chatOperMore(const ChatInfo& chat);
};

// What he can do with the line itself.
class UI_chatOper : public UI
{
public:
    explicit UI_chatOper(const ChatInfo& chat);
};
