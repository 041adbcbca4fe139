#pragma once

#include "engine/object.h"
#include "vq/record.h"

#include <cstdint>

// The player's alliance. One object a login: every logout brings a new one.
class Alliance : public engine::Object
{
public:
    void init(const Record& /*loginReply*/) {}
    void firstRequestData() {}
    void synNetInfo(const Record& /*heart*/) {}
    void heartBeat(std::int64_t /*dt*/) {}

    std::int64_t getUnionID() const { return 0; }          // 0: none
};
