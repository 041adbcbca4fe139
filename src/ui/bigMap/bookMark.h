#pragma once

#include "obj/bookMark.h"
#include "ui/common/tabs.h"
#include "ui/ui.h"

#include <map>

struct BookMark;

// The player's saved places on the kingdom map, a tab for each kind and one for all.
class UI_bookMark : public UI
{
public:
    UI_bookMark();

private:
    void fill();
    void showWhetherEmpty();
    Ref<Node> makeRow(const BookMark& bookmark);
    static void show(Node& row, const BookMark& bookmark);
    void goTo(int index);
    void remove(int index, Node& button);
    void changed(const BookmarkNews& news);

    Tabs tabs;
    Ref<Node> pattern;
    std::map<int, Ref<Node>> rows;                          // by the bookmark's index
};
