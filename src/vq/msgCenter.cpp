#include "vq/msgCenter.h"

#include "config.h"
#include "engine/log.h"

#include <fmt/format.h>

#include <algorithm>
#include <memory>
#include <utility>

namespace vq {

// The first to come and the last to go: at the end of the process other globals still take leave of it.
[[gnu::init_priority(1000)]] MsgCenter msgCenter;

MsgHandler::~MsgHandler()
{
    unregistAllMsg();
}

void MsgHandler::registMsg(MSG id, Receiver receiver)
{
    receivers[id] = std::move(receiver);
    msgCenter.addMsgMgr(id, this);
}

void MsgHandler::unregistMsg(MSG id)
{
    if (receivers.erase(id)) msgCenter.removeMsgMgr(id, this);
}

void MsgHandler::unregistAllMsg()
{
    for (const auto& [id, receiver] : std::exchange(receivers, {})) msgCenter.removeMsgMgr(id, this);
}

bool MsgCenter::addMsgMgr(MSG id, MsgHandler* handler)
{
    auto& list = handlers[id];
    if (std::find(list.begin(), list.end(), handler) != list.end()) return false;
    list.push_back(handler);
    return true;
}

bool MsgCenter::removeMsgMgr(MSG id, MsgHandler* handler)
{
    const auto list = handlers.find(id);
    if (list == handlers.end()) return true;
    const auto found = std::find(list->second.begin(), list->second.end(), handler);
    if (found == list->second.end()) return true;
    // Deliveries that have passed this place step back with the others behind it.
    const auto place = static_cast<std::size_t>(found - list->second.begin());
    for (std::size_t* next : walks[id]) {
        if (place < *next) --*next;
    }
    list->second.erase(found);
    return true;
}

void MsgCenter::deliver(MSG id, const void* param)
{
    std::size_t next = 0;
    auto& places = walks[id];
    places.push_back(&next);
    const auto leave = [&places](const std::size_t* place) { std::erase(places, place); };
    const std::unique_ptr<std::size_t, decltype(leave)> walk(&next, leave);     // leaves also after an exception
    for (auto& list = handlers[id]; next < list.size();) {
        MsgHandler* handler = list[next++];
        const auto receiver = handler->receivers.find(id);
        // A copy: the handler may unregister, replace or delete itself while it runs.
        if (receiver != handler->receivers.end()) MsgHandler::Receiver(receiver->second)(param);
    }
    if (config.debug >= 1) {
        engine::logLine(fmt::format("sendMsg:{} {}", static_cast<int>(id), handlers[id].size()));
    }
}

void MsgCenter::clear()
{
    for (auto& [id, list] : handlers) {
        for (MsgHandler* handler : std::exchange(list, {})) handler->receivers.erase(id);
    }
    for (auto& [id, places] : walks) {
        for (std::size_t* next : places) *next = 0;
    }
}

}  // namespace vq
