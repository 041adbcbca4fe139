#pragma once

#include "vq/msg.h"

#include <functional>
#include <map>
#include <type_traits>
#include <vector>

namespace vq {

// Anything that hears messages: screens, scenes, a few managers. Stops hearing when it goes.
class MsgHandler
{
public:
    MsgHandler() = default;
    MsgHandler(const MsgHandler&) = delete;
    MsgHandler& operator=(const MsgHandler&) = delete;
    virtual ~MsgHandler();

    // The function takes the message's parameter, or nothing. A second listen for one id replaces the first's function.
    template <MSG id, class Function> void listen(Function function)
    {
        using Param = typename ParamOf<id>::type;
        registMsg(id, [function = std::move(function)](const void* param) mutable {
            if constexpr (std::is_invocable_v<Function, const Param&>) function(*static_cast<const Param*>(param));
            else function();
        });
    }
    void unregistMsg(MSG id);
    void unregistAllMsg();

private:
    friend class MsgCenter;
    using Receiver = std::function<void(const void*)>;
    void registMsg(MSG id, Receiver receiver);
    std::map<MSG, Receiver> receivers;
};

// Delivers at once, in order of registration, over the live list: handlers may add, remove and send.
class MsgCenter
{
public:
    bool addMsgMgr(MSG id, MsgHandler* handler);     // false: already registered
    bool removeMsgMgr(MSG id, MsgHandler* handler);
    void deliver(MSG id, const void* param);
    void clear();                                    // a restart of the client

private:
    std::map<MSG, std::vector<MsgHandler*>> handlers;
    std::map<MSG, std::vector<std::size_t*>> walks;  // places of the deliveries that run now
};
extern MsgCenter msgCenter;

template <MSG id> void sendMsg(const typename ParamOf<id>::type& param = {})
{
    msgCenter.deliver(id, &param);
}

}  // namespace vq
