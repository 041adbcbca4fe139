#pragma once

#include "dataMgr/activity/eventWindow.h"
#include "dataMgr/dataMgr.h"

// What signs and lists tell of any timed event.
class EventMgr : public DataMgr
{
public:
    virtual globalData::OPEN_STATUS getStatus() const { return globalData::OPEN_STATUS::CLOSE; }
    virtual std::int64_t getTime() const { return 0; }              // seconds to its end, or to its start
    virtual const EventWindow* getWindow() const { return nullptr; }   // none: the server told of none
};
