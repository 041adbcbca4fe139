#pragma once

#include "vq/msg.h"
#include "vq/record.h"

#include <functional>
#include <map>

// Allied troops that stand in the player's city.
class EmbassyMgr
{
public:
    struct Army {
        std::int64_t id = 0;
        std::string name;                   // of the player who sent it
        std::int64_t num = 0;               // soldiers
        std::int64_t endTime = 0;           // server time from which it may be sent home
    };
    using HideLoading = std::function<void()>;

    void init();                            // the embassy opens
    void httpReqReqestData(HideLoading hideLoading = {});
    void httpReqRepatriate(std::int64_t troopId, HideLoading hideLoading = {});
    const std::map<std::int64_t, Army>& getArmys() const { return armies; }        // by id
    std::int64_t getTotalNumber() const;    // soldiers of all

private:
    std::map<std::int64_t, Army> armies;
};
extern EmbassyMgr embassyMgr;

template <> struct vq::ParamOf<MSG::EMBASSY> : vq::Carries<> {};
