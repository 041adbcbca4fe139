#pragma once

#include "vq/msg.h"
#include "vq/record.h"

#include <cstdint>
#include <string>

// A saved position of the kingdom map.
struct BookMark {
    explicit BookMark(const Record& row);       // [name, kingdom, x, y, kind]

    int index;                                  // names one bookmark in this process; never sent to the server
    std::string name;
    int type;                                   // 1 favourite, 2 friend, 3 enemy
    struct {
        std::int64_t k;
        int x, y;
    } position;
};

struct BookmarkNews {
    enum Change { DELETED = 1, EDITED };
    Change change = DELETED;
    int index = 0;
    const BookMark* bookmark = nullptr;         // edited only
};
template <> struct vq::ParamOf<MSG::BIGMAP_BOOKMARK> : vq::Carries<BookmarkNews> {};
