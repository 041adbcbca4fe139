#pragma once

#include "ui/ui.h"

#include <functional>
#include <string>

// What stands on a message box. An empty text leaves the layout's own; without `cancel` there is one button, without
// `title` neither title bar nor close button.
struct MsgBoxTexts {
    std::string title, text, ok, cancel;
};

// What a box says: a text, or the id of one.
struct BoxText : std::string {
    BoxText(int id);
    BoxText(std::string text) : std::string(std::move(text)) {}
};

// A question with one or two buttons. Every way of closing it other than the OK button counts as cancel.
class MsgBoxBase : public UI
{
public:
    using Callback = std::function<void()>;

protected:
    enum class Order { callbackFirst, removalFirst };
    MsgBoxBase(const std::string& layout, bool framed, const MsgBoxTexts& texts, Callback onOK, Callback onCancel, Order order);
    void onRemove() override;

private:
    Callback onOK, onCancel;
    Order order;
    bool ok = false;
};

class UI_msgBox : public MsgBoxBase
{
public:
    explicit UI_msgBox(const MsgBoxTexts& texts, Callback onOK = {}, Callback onCancel = {});

    // The two usual ones: a question, and a word that needs no answer. `title` is an id, `text` an id or a text. The
    // screen that asks lives until it is answered; `onOK` may capture its `this`.
    static void ask(UI& asking, int title, const BoxText& text, Callback onOK);
    static void tell(UI& asking, int title, const BoxText& text);
    // Before an act that nobody can take back: `second` asks again. The asking screen lives until the answer.
    static void askTwice(UI& asking, const MsgBoxTexts& first, const std::string& second, Callback onOK);

    // Not enough diamonds: offers the shop, which replaces the screen that asked.
    static void showCommonMsg(UI& asking);
};

class UI_warningMsgBox : public MsgBoxBase
{
public:
    explicit UI_warningMsgBox(const MsgBoxTexts& texts, Callback onOK = {}, Callback onCancel = {});
};

class UI_msgBoxWithGirl : public MsgBoxBase   // illustrated, without a title
{
public:
    explicit UI_msgBoxWithGirl(const MsgBoxTexts& texts, Callback onOK = {}, Callback onCancel = {}, bool white = false);
};
