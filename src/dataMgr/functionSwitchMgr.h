/*
 * Keeps the latest switches from the login reply or a heart; both go through read, which leaves
 * them alone when the field is absent.
 */
#pragma once

#include "dataMgr/dataMgr.h"

// Features that the server switches on.
class FunctionSwitchMgr : public DataMgr
{
public:
    struct Info {
        int codeOption = 0;                 // 0: no gift codes
        int monthGifts = 0;                 // 1: month cards
    };

    void init() override { info = {}; }
    void initData(const Record& reply) override { read(reply); }
    void syncData(const Record& heart) override { read(heart); }
    const Info& getInfo() const { return info; }

private:
    void read(const Record& record)
    {
        if (!vq::has(record, "functionswitch")) return;
        const Record& switches = vq::at(record, "functionswitch");
        // Both switches are replaced together; a missing `codeoption` counts as 1, not as its old
        // value.
        info = {static_cast<int>(vq::num(switches, "codeoption", 1)), static_cast<int>(vq::num(switches, "monthgifts"))};
    }
    Info info;
};
