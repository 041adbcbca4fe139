#include "dataMgr/gainManager.h"

#include "player.h"
#include "vq/msgCenter.h"

#include <array>

namespace {

struct Kind {
    const char* field;
    std::vector<std::int64_t> attributes;
};
const std::array<Kind, 10> kinds = {{
    {"allresbuffactivity", {101, 102, 103, 104, 105}},
    {"buildspeedbuffactivity", {107}},
    {"foodbuffactivity", {102}},
    {"minebuffactivity", {105}},
    {"reserchbuffactivity", {106}},
    {"resspeedbuffactivity", {110}},
    {"rockbuffactivity", {104}},
    {"silverbuffactivity", {101}},
    {"trainspeedbuffactivity", {109}},
    {"woodbuffactivity", {103}},
}};

}  // namespace

void GainManager::init()
{
    events.clear();
}

GainManager::Event GainManager::parse(const Record& event)
{
    return {vq::num(event, "starttime"), vq::num(event, "endtime"), vq::num(event, "value")};
}

// The events of a reply replace all earlier ones; a reply without any says nothing about them.
void GainManager::initData(const Record& reply)
{
    std::map<std::size_t, Event> received;
    for (std::size_t kind = 0; kind < kinds.size(); ++kind)
        if (vq::has(reply, kinds[kind].field)) received[kind] = parse(vq::at(reply, kinds[kind].field));
    if (!received.empty()) events = std::move(received);
}

// A heart brings news of one event that is known already.
void GainManager::syncData(const Record& heart)
{
    for (std::size_t kind = 0; kind < kinds.size(); ++kind) {
        if (!vq::has(heart, kinds[kind].field)) continue;
        if (events.empty()) return;
        if (const auto known = events.find(kind); known != events.end())
            known->second = parse(vq::at(heart, kinds[kind].field));
        vq::sendMsg<MSG::GAIN_ACTIVITY>();
        return;
    }
}

std::int64_t GainManager::getAttrAddn(std::int64_t id) const
{
    const std::int64_t now = player.getServerTime();
    std::int64_t total = 0;
    for (const auto& [kind, event] : events) {
        const std::vector<std::int64_t>& attributes = kinds[kind].attributes;
        if (now < event.starttime || now >= event.endtime) continue;
        if (std::find(attributes.begin(), attributes.end(), id) != attributes.end()) total += event.value;
    }
    return total;
}
