#pragma once

#include "dataMgr/dataMgr.h"

#include <vector>

// The gifts of a new player's first fourteen days, one a day. A day that was missed is lost.
class NoviceGiftMgr : public DataMgr
{
public:
    void init() override;
    void initData(const Record& reply) override;

    int getDay() const { return day; }              // today, from 1; -1: they are over, 0: nobody is logged in
    bool isSign() const { return taken; }           // today's was taken
    bool ready() const { return day > 0 && !taken; }
    const std::vector<int>& getDays() const { return days; }        // 1: taken
    void receive();                                 // the server gave today's

private:
    int day = 0;
    bool taken = false;
    std::vector<int> days;
};

template <> struct vq::ParamOf<MSG::NOVICE_GIFT> : vq::Carries<> {};
