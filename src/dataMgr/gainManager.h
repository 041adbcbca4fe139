#pragma once

#include "dataMgr/dataMgr.h"

#include <map>

// Bonus events: for a time the server grants every player more output or speed. At most one of each of the ten kinds.
class GainManager : public DataMgr
{
public:
    void init() override;
    void initData(const Record& reply) override;
    void syncData(const Record& heart) override;

    std::int64_t getAttrAddn(std::int64_t id) const;    // of the events that run now

private:
    struct Event {
        std::int64_t starttime = 0, endtime = 0;        // server time, the end excluded
        std::int64_t value = 0;                         // in 1/10000
    };
    static Event parse(const Record& event);
    std::map<std::size_t, Event> events;                // by kind
};

template <> struct vq::ParamOf<MSG::GAIN_ACTIVITY> : vq::Carries<> {};
