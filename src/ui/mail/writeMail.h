#pragma once

#include "ui/ui.h"
#include "vq/uiHelper.h"

// One message: to a player, to the whole alliance or to the game team.
class UI_writeMail : public UI
{
public:
    enum Purpose { PLAYER, UNION, GAME_TEAM };
    explicit UI_writeMail(const std::string& address = {}, const std::string& title = {}, const std::string& text = {},
                          Purpose purpose = PLAYER);

private:
    using Field = Ref<vq::uiHelper::EditboxCtrl>;
    Field makeField(Label& label, int longest, const std::string& text);
    void check();
    void send();

    Purpose purpose;
    Field address, title, text;
};
