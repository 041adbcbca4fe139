/*
 * Shows the messages of one channel or one private partner and sends new ones. The constructor
 * fills the list from the room's store; after that, news for the same channel and partner either
 * adds a line or withdraws one. Each row carries its message's id as a tag, by which withdraw
 * finds it again. A row gets its text through showText, which fits its height to the number of
 * lines.
 */
#include "ui/chat/chatPage.h"

#include "dataMgr/serverMgr.h"
#include "game.h"
#include "player.h"
#include "playerData/lordName.h"
#include "ui/chat/chatOper.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

// "[kingdom][title][alliance]name"; the kingdom of strangers only.
std::string senderName(const ChatInfo& chat)
{
    const std::string name = lordName(chat.srcTitle, lordName(chat.srcUnion, chat.srcName));
    const bool stranger = chat.srcServerId != player.serverMgr->getMyServerID();
    // A server that isn't in the list gives no row, and the name then goes without its kingdom.
    const ServerListRow* server = stranger ? player.serverMgr->getServerBySid(chat.srcServerId) : nullptr;
    return server ? lordName(server->name, name) : name;
}

}  // namespace

UI_chatRoom_chat::UI_chatRoom_chat(ChatRoom::Channel channel_, std::int64_t partner_) : channel(channel_), partner(partner_)
{
    constexpr int longestLine = 64;
    openPlain("chatRoom_chat.json");
    patterns = loadLayout(config.dirUI.root + "chatLines.json");
    input = vq::uiHelper::labelBind2EditBox(label("Label_input"));
    input->setMaxLength(longestLine);
    onTap("Button_send", [this] { send(); });

    for (const ChatLine& chat : player.chatRoom->getChatInfos(channel, partner)) add(chat);
    list("ListView_chat").arrange();
    // Offset zero is the end of the list, so the page opens at the newest message.
    list("ListView_chat").setOffset({0, 0});
    listen<MSG::CHATINFO_NEW>([this](const ChatNews& news) {
        if (news.type != channel || news.id != partner) return;
        if (news.withdrawn) withdraw(news.chat->id);
        else receive(news.chat);
    });
}

void UI_chatRoom_chat::send()
{
    const std::string text = input->getString();
    // The field is emptied only if the room accepts the message; otherwise the text stays for
    // another try.
    if (!text.empty() && player.chatRoom->sendChat(text, channel, partner)) input->setString("");
}

// The list follows a reader who is at its end, and loses the lines that the room has forgotten. For anybody else it
// stands still.
void UI_chatRoom_chat::receive(const ChatLine& chat)
{
    constexpr double nearTheEnd = 80, seconds = 0.2;
    auto& lines = list("ListView_chat");
    // The offset falls below zero as the reader scrolls back: at -50 he still counts as at the
    // end, at -200 he doesn't. While a scroll is under way he counts as there, wherever the list
    // stands.
    const bool follows = arriving != 0 || -lines.offset().y < nearTheEnd;
    add(chat);
    lines.arrange();
    if (!follows) return;
    lines.scrollTo({0, 0}, seconds);
    // A message that arrives during the scroll restarts the timer, so the old lines go only after
    // the last scroll has had its time.
    lines.cancelTimer(arriving);
    arriving = lines.after(seconds, [this, &lines] {
        // Rows go from the front until there are as many as the room keeps: with 53 rows and 50
        // messages the first three go, including those that piled up while the reader was further
        // back.
        arriving = 0;
        while (lines.items().size() > player.chatRoom->getChatInfos(channel, partner).size()) lines.remove(lines.item(0));
    });
}

void UI_chatRoom_chat::withdraw(std::int64_t id)
{
    auto& lines = list("ListView_chat");
    const auto row = std::ranges::find(lines.items(), id, [](const Ref<Node>& each) { return each->tag(); });
    if (row != lines.items().end()) lines.remove(*row);
}

void UI_chatRoom_chat::add(const ChatLine& chat)
{
    const bool own = chat->srcId == player.getID();
    const Ref<Node> row = patterns->get(own ? "Panel_own" : "Panel_other").clone();
    row->setTag(static_cast<int>(chat->id));
    row->get<Image>("Image_head").setImage(config.dirUI.headPicture(chat->srcIcon));
    auto& name = row->get<Label>("Label_name");
    auto& vip = row->get<Image>("Image_vip");
    name.setText(senderName(*chat));
    vip.setVisible(chat->vipLv > 0);
    // Without a badge the name moves to the badge's outer edge: with a width of 40 that is 20 to
    // the right of its position in the player's own rows, and 20 to the left in others.
    if (chat->vipLv > 0) vip.setImage(fmt::format("{}vip_icon_{}.png", config.dirUI.common, chat->vipLv));
    else name.setPosition(vip.position().x + (own ? 1 : -1) * vip.size().width / 2, name.position().y);
    row->get<Label>("Label_time").setText(vq::datetime::strDate(chat->time));
    for (const char* part : {"Image_text", "Image_head"})
        onTap(row->get(part), [this, id = chat->id] {
            // The message is looked up again at the tap, and if the room no longer has it, nothing
            // opens.
            if (const ChatLine line = player.chatRoom->getChatInfoByID(channel, partner, id)) addModalUI(make<UI_chatOperMore>(*line));
        });
    if (own) showText(*row, chat->text);
    else addTranslation(row, chat);
    list("ListView_chat").append(row);
}

void UI_chatRoom_chat::addTranslation(const Ref<Node>& row, const ChatLine& chat)
{
    Node& control = row->get("Button_translate");
    control.setVisible(!chat->translate.empty());
    if (chat->translate.empty()) return showText(*row, chat->text);
    // The handler sits on a child of the row, so it holds a plain pointer; a Ref would make the
    // row keep itself alive.
    const auto show = [this, chat, row = row.get()](bool translated) {
        showText(*row, translated ? chat->translate : chat->text);
        row->get<Label>("Label_translate").setText(getStrByID(translated ? 12505 : 12504));
    };
    show(true);
    // The button's caption is the only record of which text is shown: 12504 stands beside the
    // original, so a tap then brings the translation.
    onTap(control, [show, row = row.get()] { show(row->get<Label>("Label_translate").text() == getStrByID(12504)); });
}

// The panel of a line has room for two lines of text, and grows for more.
void UI_chatRoom_chat::showText(Node& row, const std::string& text)
{
    constexpr int roomy = 2;
    constexpr double lineHeight = 27;
    auto& label = row.get<Label>("Label_text");
    const auto extra = [&] { return std::max(label.lineCount() - roomy, 0) * lineHeight; };
    // The row may have grown for an earlier text, so only the difference counts. Going from four
    // lines to three gives 27 - 54 = -27, and the row shrinks.
    const double before = extra();
    label.setText(text);
    const double more = extra() - before;
    Node& panel = row.get("Image_text");
    row.setSize(row.size().width, row.size().height + more);
    for (const Ref<Node>& child : row.children()) {
        const bool below = child->name() == "Label_time" || child->name() == "Button_translate";
        // The row grows upwards: its other children rise by the full amount, the panel by half
        // since it grows both ways from its middle, and the time and the translate button stay at
        // the bottom.
        if (!below) child->setPosition(child->position() + Vec{0, child == &panel ? more / 2 : more});
    }
    panel.setSize(panel.size().width, panel.size().height + more);
}
