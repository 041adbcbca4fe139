#pragma once

#include "dataMgr/dataMgr.h"

#include <vector>

// The daily sign-in: a gift for each day of the month, and another for days in a row. In the first week of a kingdom its
// days have better gifts.
class SigninMgr : public DataMgr
{
public:
    struct Data {
        int day = 0, max = 0;                       // today and the last day of the month; 0: unknown
        int signinDay = 0;                          // days in a row, up to the last sign-in
        std::vector<int> signinInfo;                // this month's days with a sign-in, as of the login
        int startTime = 0, endTime = 0;             // first and last day of the kingdom's first week, in this month
    };
    enum { boxes = 6 };                             // for 2 to 7 days in a row

    void init() override;
    void initData(const Record& reply) override;
    void syncData(const Record& heart) override { initData(heart); }

    const Data& getData() const { return data; }
    bool isSign() const { return !ready(); }        // today's is done, or there is none
    bool ready() const { return data.day > 0 && !signedToday; }
    bool signedOn(int day) const;
    bool isFirstWeek(int day) const { return data.startTime <= day && day <= data.endTime; }
    std::int64_t giftOf(int day) const;             // an item; a day without one: 0
    int currentBox() const;                         // what today's sign-in brings or brought, from 1; 0: none
    void signIn();                                  // the server accepted it

private:
    Data data;
    bool signedToday = false;
};

template <> struct vq::ParamOf<MSG::SIGN_IN> : vq::Carries<> {};
