#pragma once

#include "dataMgr/dataMgr.h"

// What the server does to the player himself: forbids him to write in the chat, or ends his login.
class StateMgr : public DataMgr
{
public:
    void init() override { muted = false; }
    void initData(const Record& reply) override { muted = vq::num(reply, "speak") != 0; }
    void syncData(const Record& heart) override;
    bool getNospeak() const { return muted; }
    void showMuteWarning() const;               // or that he may write again

private:
    bool muted = false;
};
