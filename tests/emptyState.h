#pragma once

#include "clientTest.h"
#include "player.h"
#include "vq/msgCenter.h"

// A player who has nothing but what the test gives him. Tables may be replaced by a few rows once SetUp has run.
class EmptyState : public StateTest
{
protected:
    void SetUp() override { start(); }

    // Each login is that of a new account.
    void login(const Record& fields = Record::object()) override
    {
        server.city().state() = {{"result", 0}, {"v_q_key", "key"}, {"id", 7}};
        StateTest::login(fields);
    }
    static void heart(const Record& record) { player.synData(record); }
    static std::int64_t serverTime() { return player.getServerTime(); }

    void live(int seconds) { stepOnce(Seconds(seconds)); }
};

// Hears one kind of message.
template <MSG id>
struct Heard : vq::MsgHandler {
    using Param = typename vq::ParamOf<id>::type;
    std::vector<Param> all;

    Heard()
    {
        listen<id>([this](const Param& param) { all.push_back(param); });
    }
};
