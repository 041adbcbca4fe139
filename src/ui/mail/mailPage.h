#pragma once

#include "playerData/mailInfo.h"
#include "playerData/reward.h"
#include "scene/kingdomMap.h"
#include "ui/common/tableRows.h"

#include <functional>
#include <string>

class UI_mailContent;

void visit(const Record& position, kingdomMap::Way way);    // [kingdom, x, y]

// What the view of a mail puts together, from top to bottom: tables, and the rows below.
class MailPage : public TableRows
{
public:
    MailPage(UI_mailContent& reader, const MailInfo& mail);

    void section(const std::string& title);         // equal columns follow, unless a row below brings its own
    void text(const std::string& text);             // a paragraph
    void field(const std::string& caption, const TableCell& value);
    void halves(const std::vector<std::string>& texts);             // two on a line
    // A place on the map, [kingdom, x, y], and the way there.
    void place(const std::string& caption, const Record& position, kingdomMap::Way way);
    void life(std::int64_t percent, double filled, const std::string& text);
    struct Side { std::string picture, name, place, text; std::function<void()> onPicture, onPlace; };
    void sides(const Side& attacker, const Side& defender);
    void person(const std::string& picture, const std::string& name, const std::string& text = {}, std::function<void()> onTap = {});
    void reward(const Reward& reward);
    void button(const std::string& caption, std::function<void()> action);      // at the foot, beside the one that deletes

    UI_mailContent& reader;
    const MailInfo& mail;
    const Record& annex;

private:
    engine::Ref<engine::Node> pattern(const char* name) const;
    void link(engine::Node& text, std::function<void()> onTap);     // a label with Image_line below it
    void arrangeFoot();

    engine::ListView& list;
    engine::Ref<engine::Node> patterns;
    int buttons = 0;
};
