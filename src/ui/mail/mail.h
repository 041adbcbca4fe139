#pragma once

#include "ui/common/tabs.h"
#include "ui/ui.h"

#include <vector>

struct MailInfo;
struct MailNews;

// The four mail boxes, a tab for each. Ticked mails can be deleted or marked as read together.
class UI_mail : public UI
{
public:
    UI_mail();

private:
    void changed(const MailNews& news);
    void showBox();
    void rebuild();
    Ref<Node> makeRow(const MailInfo& mail);
    void fill(Node& row, const MailInfo& mail) const;
    void showUnread(int box);
    void tick(std::int64_t id, bool ticked);
    void tickAll(bool ticked);
    void showOperations();

    Tabs tabs;
    Ref<Node> patterns;
    std::vector<std::int64_t> selection;            // ids of mails, in the order of the taps
};
