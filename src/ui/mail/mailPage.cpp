/*
 * Builds the body of a mail from table rows and from cloned layout patterns, and places the
 * buttons at its foot. A page lives only while a mail is being shown: its constructor empties the
 * reader's list, the view then appends rows from top to bottom, and what stays behind are the
 * widgets and the tap handlers registered with the reader. Handlers therefore have to hold copies
 * or the reader, never the page.
 */
#include "ui/mail/mailPage.h"

#include "engine/layout.h"
#include "playerData/placeText.h"
#include "ui/common/rewardRows.h"
#include "ui/mail/mailContent.h"

using namespace engine;

void visit(const Record& position, kingdomMap::Way way)
{
    // The kingdom stands first in the record but goes last into the call: [3, 120, 45] is the
    // point (120, 45) in kingdom 3.
    kingdomMap::visit({static_cast<int>(vq::num(position, 1)), static_cast<int>(vq::num(position, 2))}, vq::num(position, 0), way);
}

MailPage::MailPage(UI_mailContent& reader_, const MailInfo& mail_)
    : TableRows(reader_.list("ListView_mail")), reader(reader_), mail(mail_), annex(mail_.annex), list(reader_.list("ListView_mail")),
      patterns(loadLayout(config.dirUI.root + "mailRows.json"))
{
    // The list and the foot belong to the reader and still show the previous mail. With no buttons
    // counted yet, arrangeFoot() hides the extra ones.
    list.clear();
    arrangeFoot();
}

void MailPage::section(const std::string& title)
{
    setColumns({});
    heading({title});
}

void MailPage::text(const std::string& text)
{
    setColumns({{1, Align::left}});
    row({text});
}

void MailPage::field(const std::string& caption, const TableCell& value)
{
    setColumns({{2, Align::left}, {3, Align::right}});
    row({caption, value});
}

void MailPage::person(const std::string& picture, const std::string& name, const std::string& text, std::function<void()> onTap)
{
    const Ref<Node> row = pattern("Panel_person");
    auto& head = row->get<Image>("Image_head");
    head.setImage(picture);
    row->get<Label>("Label_name").setText(name);
    row->get<Label>("Label_text").setText(text);
    // Without a text below it, the name moves to half the height of the row. Only this clone is
    // changed.
    if (text.empty()) row->get("Label_name").setPosition(row->get("Label_name").position().x, row->size().height / 2);
    if (onTap) reader.onTap(head, std::move(onTap));
    list.append(row);
}

void MailPage::halves(const std::vector<std::string>& texts)
{
    setColumns({{1, Align::left}, {1, Align::left}});
    // An odd text at the end gets an empty cell beside it: three texts make two rows.
    for (std::size_t i = 0; i < texts.size(); i += 2) row({texts[i], i + 1 < texts.size() ? texts[i + 1] : std::string()});
}

void MailPage::place(const std::string& caption, const Record& position, kingdomMap::Way way)
{
    const Ref<Node> row = pattern("Panel_place");
    row->get<Label>("Label_caption").setText(caption);
    row->get<Label>("Label_place").setText(placeText(position));
    // The position is captured by value, as the tap comes after the page is gone.
    link(*row, [position, way] { visit(position, way); });
    list.append(row);
}

// The line below a text that leads somewhere is as long as the text.
void MailPage::link(Node& place, std::function<void()> onTap)
{
    // The label must have its text before this call, because the line is measured from it. A text
    // 180 wide in a label of 150 gets a line of 150. Without an action the line is hidden and no
    // tap is registered.
    auto& text = place.get<Label>("Label_place");
    const Ref<Image> line = &place.get<Image>("Image_line");
    line->setVisible(static_cast<bool>(onTap));
    line->setSize(std::min(text.textSize().width, text.size().width), line->size().height);
    if (onTap) reader.onTap(text, std::move(onTap));
}

void MailPage::life(std::int64_t percent, double filled, const std::string& text)
{
    // The bar and the number are given separately, so the caller has to keep them in step.
    const Ref<Node> row = pattern("Panel_life");
    row->get<ProgressBar>("ProgressBar_life").setPercent(filled);
    row->get<Label>("Label_percent").setText(std::to_string(percent) + "%");
    row->get<Label>("Label_text").setText(text);
    list.append(row);
}

void MailPage::sides(const Side& attacker, const Side& defender)
{
    const Ref<Node> row = pattern("Panel_sides");
    for (const Side* side : {&attacker, &defender}) {
        Node& half = row->get(side == &attacker ? "Panel_attacker" : "Panel_defender");
        half.get<Image>("Image_head").setImage(side->picture);
        half.get<Label>("Label_name").setText(side->name);
        half.get<Label>("Label_place").setText(side->place);
        half.get<Label>("Label_text").setText(side->text);
        // Both taps are optional: a side without onPicture has a plain picture, one without
        // onPlace a place with no line.
        if (side->onPicture) reader.onTap(half.get("Image_head"), side->onPicture);
        link(half, side->onPlace);
    }
    list.append(row);
}

Ref<Node> MailPage::pattern(const char* name) const
{
    // A clone for each row, so that the loaded pattern stays unchanged for the next one.
    return patterns->get(name).clone();
}

void MailPage::reward(const Reward& reward)
{
    addReward(list, reward);
}

void MailPage::button(const std::string& caption, std::function<void()> action)
{
    // The count picks the widget, Button_foot1 first. arrangeFoot() handles two of them, so a view
    // may add at most two buttons.
    auto& button = reader.widget<Button>("Button_foot" + std::to_string(++buttons));
    button.setCaption(caption);
    reader.onTap(button, std::move(action));
    arrangeFoot();
}

// In the middle, however many there are.
void MailPage::arrangeFoot()
{
    // Places at the foot, the delete button included; this is why the loop ends at Button_foot2.
    constexpr int most = 3;
    std::vector<Node*> shown;
    for (int number = 1; number < most; ++number) {
        Node& button = reader.widget("Button_foot" + std::to_string(number));
        button.setVisible(number <= buttons);
        if (button.visible()) shown.push_back(&button);
    }
    shown.push_back(&reader.widget("Button_delete"));
    const double width = reader.widget("Panel_foot").size().width, share = width / most;
    // The group is centred in steps of a third of the width. For a width of 600 one button stands
    // at 300, two at 200 and 400, three at 100, 300 and 500.
    double x = (width - share * static_cast<double>(shown.size() - 1)) / 2;
    for (Node* button : shown) {
        button->setPosition(x, button->position().y);
        x += share;
    }
}
