/*
 * Builds a bookmark from a row, numbering it from a process-wide counter starting at 1.
 */
#include "obj/bookMark.h"

namespace {
int lastIndex = 0;
}

BookMark::BookMark(const Record& row)
    : index(++lastIndex), name(vq::text(row, 0)), type(static_cast<int>(vq::num(row, 4))),
      position{vq::num(row, 1), static_cast<int>(vq::num(row, 2)), static_cast<int>(vq::num(row, 3))}
{
}
