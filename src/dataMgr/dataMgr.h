#pragma once

#include "vq/msg.h"
#include "vq/record.h"

#include <cstdint>

// A part of the player's state. Only Player calls these.
class DataMgr
{
public:
    virtual ~DataMgr() = default;
    virtual void create() {}                           // once a start, after loading
    virtual void init() {}                             // start, logout, disconnect: back to the logged-out state
    virtual void initData(const Record& /*reply*/) {}  // the login reply; no message is due
    virtual void syncData(const Record& /*heart*/) {}  // what changed; an absent field changes nothing
    virtual void heartbeat(std::int64_t /*dt*/) {}     // whole seconds of server time: never 0, negative when set back
};
