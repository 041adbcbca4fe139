#pragma once

#include "dataMgr/dataMgr.h"
#include "vq/httpCmd.h"

#include <map>
#include <optional>

// Which push notices the player wants. Loaded once a login, when he looks at them.
class PushConfigMgr : public DataMgr
{
public:
    enum State { OFF = 1, SILENT, ON };
    using Config = std::map<std::int64_t, int>;     // states by kind of notice; kinds that the server did not send are absent

    void init() override { *this = {}; }
    void httpReqRequestPushConfig();                // then PUSH_CONFIG, at once when they are there
    std::optional<vq::HttpCmd> httpReqChangePushConfig(const Config& wanted);   // to be sent; no change: none
    const Config& getPushConfig() const { return config; }

private:
    void refused(const Config& before, const Config& sent);
    bool loaded = false, asked = false;
    Config config;                                  // with what has been sent, until it is refused
};

enum class PushNews { AVAILABLE = 1, SAVED };
template <> struct vq::ParamOf<MSG::PUSH_CONFIG> : vq::Carries<PushNews> {};
