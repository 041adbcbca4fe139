#pragma once

#include "dataMgr/dataMgr.h"

// The prime minister's reminder switches. The server keeps them from login to login.
class CheckedPMTbl : public DataMgr
{
public:
    void init() override { *this = {}; }
    void initData(const Record& reply) override;

    bool isOn(int reminder) const { return (off & bit(reminder)) == 0; }       // from 1
    void set(int reminder, bool on);                // holds at once, and until the server refuses it

private:
    static std::int64_t bit(int reminder) { return std::int64_t{1} << (reminder - 1); }

    std::int64_t off = 0;                           // a bit for each reminder
    std::int64_t stored = 0;                        // the same, as the server has it
    int changes = 0;
};

template <> struct vq::ParamOf<MSG::PM_CHECK_CHANGE> : vq::Carries<> {};    // a switch, or what the player has looked at
