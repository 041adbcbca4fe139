#pragma once

#include "ui/ui.h"

// The frame of dialogs, fitted to the content's place and size: title bar and close button. Add it before the content.
class UI_popFrame : public UI
{
public:
    enum Kind { PLAIN = 0, FRAMED = 1, NO_TITLE_BAR = 3 };

    // Without a title the dialog has neither title bar nor close button.
    UI_popFrame(const Node& content, const std::string& title, Kind kind = FRAMED);
    void setTitle(const std::string& text) { label("Label_title").setText(text); }
    void setTitleVisible(bool visible) { widget("ImageView_title").setVisible(visible); }
    void setIsModalUI(bool modal);                          // false: touches beside the dialog pass through
    void setCloseEvent(std::function<void()> event) { closeCallBack = std::move(event); }

private:
    void fit(const Node& content);
    std::function<void()> closeCallBack;
};

// A fixed-size frame with title and close button, for tables of levels.
class UI_popFrame2 : public UI
{
public:
    explicit UI_popFrame2(const std::string& title);
};

// The red frame of warnings, fitted to the content's height.
class UI_popFrameRed : public UI
{
public:
    UI_popFrameRed(const Node& content, const std::string& title);
    void resetSize(const Node& content);
};
