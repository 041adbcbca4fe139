#pragma once

#include "dataMgr/serverMgr.h"
#include "ui/ui.h"
#include "vq/uiHelper.h"

struct BookMark;

// Saves a place of the kingdom map as a bookmark, or changes the name and kind of one.
class UI_addBookMark : public UI
{
public:
    UI_addBookMark(const ServerMgr::WorldPosition& place, const std::string& name);
    explicit UI_addBookMark(const BookMark& bookmark);

private:
    enum Order { ADD = 1, EDIT = 3 };                       // operation type
    UI_addBookMark(Order order, std::int64_t kingdom, const ServerMgr::WorldPosition& place, const std::string& name, int kind, int index);
    void save();

    const Order order;
    const std::int64_t kingdom;
    const ServerMgr::WorldPosition place;
    const int index;                                        // of the edited one
    int kind;                                               // 1 favourite, 2 friend, 3 enemy
    Ref<vq::uiHelper::EditboxCtrl> name;
};
