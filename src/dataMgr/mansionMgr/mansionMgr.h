#pragma once

#include "dataMgr/dataMgr.h"
#include "playerData/gifts.h"
#include "playerData/reminders.h"
#include "vq/msgCenter.h"

// Which of the mansion's advisers have news for the player; the lamps of the envoy and the scout are in PostmanAndEnvoyMgr.
// MAIN_MENU_MANSION_LIGHT tells whenever any of these lamps, or a row of the prime minister's list, may have changed.
class MansionMgr : public DataMgr, private vq::MsgHandler
{
public:
    class PrimeMinisterMgr
    {
    public:
        int status(Reminder::Group group) const;    // how many of its reminders are lit
        bool isLight() const;
        bool getKingActivityIsClick() const { return kingBattleSeen; }
        void kingActivityClick() { kingBattleSeen = true; }     // until the client starts again

    private:
        bool kingBattleSeen = false;
    };
    struct GeneraMgr { bool isLight() const; };                 // the hero has skill points to spend
    struct ProtocolOfficerMgr { bool isLight() const { return giftWaiting(); } };

    void create() override;
    bool isLight() const { return primeMinisterMgr.isLight(); }

    PrimeMinisterMgr primeMinisterMgr;
    GeneraMgr generaMgr;
    ProtocolOfficerMgr protocolOfficerMgr;

private:
    template <MSG... ids> void follow();
};

template <> struct vq::ParamOf<MSG::MAIN_MENU_MANSION_LIGHT> : vq::Carries<bool> {};     // the prime minister's lamp
