/*
 * Takes an address, a title and a text in three edit fields and sends them as one request. The
 * purpose fixed at construction decides which fields respond to touch, what check() demands and
 * which request send() makes. The constructor must create the fields first, since both methods
 * read them. A tap on the send button enters check(), which goes on to send(), asks first or stops
 * with a message.
 */
#include "ui/mail/writeMail.h"

#include "player.h"
#include "ui/msgBox/msgBox.h"
#include "vq/hints.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr int NAME_MAX_LENGTH = 16, TITLE_MAX_LENGTH = 20, CONTENT_MAX_LENGTH = 400;    // columns
constexpr int notice = 1191;
}

UI_writeMail::UI_writeMail(const std::string& address_, const std::string& title_, const std::string& text_, Purpose purpose_)
    : purpose(purpose_)
{
    openPage("mailWrite.json", getStrByID(9008), true);
    address = makeField(label("Label_address"), NAME_MAX_LENGTH, purpose == UNION ? getStrByID(1815) : address_);
    title = makeField(label("Label_title"), TITLE_MAX_LENGTH, title_);
    text = makeField(label("Label_text"), CONTENT_MAX_LENGTH, text_);
    text->setSeveralLines(list("ListView_text"));
    // An alliance mail keeps its fixed addressee, and a message to the game team offers only the
    // text for editing.
    label("Label_address").setTouchEnabled(purpose == PLAYER);
    label("Label_title").setTouchEnabled(purpose != GAME_TEAM);
    onTap("Image_attachment", [] {});
    onTap("Button_send", [this] { check(); });
}

UI_writeMail::Field UI_writeMail::makeField(Label& label, int longest, const std::string& text)
{
    Field field = vq::uiHelper::labelBind2EditBox(label);
    field->setMaxLength(longest);
    field->setString(text);
    return field;
}

// For the game team only the text counts. Otherwise a mail to oneself is refused, then one with
// neither title nor text; a missing title alone needs confirmation, while a missing text alone
// passes straight to send().
void UI_writeMail::check()
{
    const bool hasTitle = !title->getString().empty(), hasText = !text->getString().empty();
    if (purpose == GAME_TEAM) {
        if (hasText) send();
        else UI_msgBox::tell(*this, notice, 32608);
    } else if (address->getString() == player.getName()) UI_msgBox::tell(*this, notice, 32578);
    else if (!hasTitle && !hasText) UI_msgBox::tell(*this, notice, 32606);
    else if (!hasTitle) UI_msgBox::ask(*this, notice, 32607, [this] { send(); });
    else send();
}

void UI_writeMail::send()
{
    constexpr int mail = 10, toPlayer = 1, toUnion = 10, support = 99, question = 11, unknownPlayer = 1;
    const auto sent = [this](const Record&) {
        vq::showMsg(2001);
        closeAll();
    };
    Node* button = &widget("Button_send");
    Record fields{{"text", text->getString()}};
    if (purpose == GAME_TEAM) return operate(button, support, question, fields, sent);
    fields["name"] = address->getString();
    fields["title"] = title->getString();
    operate(button, mail, purpose == UNION ? toUnion : toPlayer, fields, sent, [this](const Record& reply) {
        if (vq::num(reply, "result") == unknownPlayer) UI_msgBox::tell(*this, 9010, 9016);
    });
}
