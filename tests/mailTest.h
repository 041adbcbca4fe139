/*
 * Gives the mail tests their letters, server answers and taps, and reads back what the client made
 * of them. A test queues answers with reply, lets open or press make the client fetch them, and
 * then compares the client's own queue, from ids, with the rows on screen, from texts.
 */
#pragma once

#include "clientTest.h"

#include "dataMgr/mailCenter.h"
#include "engine/scrolling.h"
#include "engine/widgets.h"
#include "player.h"
#include "vq/lang.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using vq::lang::getStrByID;

// The mail boxes and the reader, in English.
class MailTest : public ClientTest
{
protected:
    MailTest() { speak("3"); }

    static Record letter(std::int64_t id, int state, int type = 1, Record annex = Record::array())
    {
        return {id, type, 0, "", "Mail " + std::to_string(id), "Text " + std::to_string(id), std::move(annex), 1700000000 + id, state};
    }
    void reply(int type, const std::vector<Record>& mails, bool last = true)
    {
        Record result{{"result", 0}, {"mail", mails}};
        // Only a final page carries len, so passing false gives an answer that does not mark the
        // end of the mails.
        if (last) result["len"] = 0;
        server.replyOnce(10, type, result);
    }
    void open()
    {
        tap("Button_mail");
        step(300ms);
        settle();
    }
    void press(const std::string& widget)
    {
        tap(widget);
        step(300ms);
        settle();
    }
    ListView& rows(const char* list = "ListView_mails") const { return dynamic_cast<ListView&>(*find(list)); }
    void pressIn(int row, const char* widget)
    {
        tap(rows().item(static_cast<std::size_t>(row))->find(widget)->centre());
        step(300ms);
        settle();
    }
    std::vector<std::int64_t> ids(int box) const
    {
        std::vector<std::int64_t> found;
        for (const MailInfo& mail : player.mailCenter->getMailQueue(box)) found.push_back(mail.id);
        return found;
    }
    // Every text of a list, row by row.
    std::string texts(const char* list) const
    {
        std::string all;
        for (const Ref<Node>& row : rows(list).items()) {
            collect(*row, all);
            all += "\n";
        }
        return all;
    }

private:
    // Depth first: a label's text comes before those of its children, and a hidden child is left
    // out with everything below it. Two visible labels A and B give "A|B|".
    static void collect(const Node& node, std::string& all)
    {
        if (const auto* label = dynamic_cast<const Label*>(&node)) all += label->text() + "|";
        for (const Ref<Node>& child : node.children())
            if (child->visible()) collect(*child, all);
    }
};
