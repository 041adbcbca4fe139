#pragma once

#include "dataMgr/dataMgr.h"

#include <optional>

// What the managers of timed events have in common, for signs that only tell that an event is on.
class EventMgr : public DataMgr
{
public:
    enum Status { OPEN, CLOSE, NOT_OPEN };
    virtual std::optional<int> getStatus() const { return {}; }     // nothing until the server told of it
    virtual std::int64_t getTime() const { return 0; }              // seconds to its end, or to its start
};
