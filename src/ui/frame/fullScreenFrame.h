#pragma once

#include "ui/ui.h"

// The frame of full-screen pages: background, title, back button, the player's diamonds with a way to the shop.
class UI_fullScreenFrame : public UI
{
public:
    explicit UI_fullScreenFrame(bool hideGold = false);
    void setTitle(const std::string& text);
    void setBackEnabled(bool enabled);
    void hideBackground();
    void setBgImg(const std::string& image);

private:
    void goBack();
    Node* backNode = nullptr;
};
