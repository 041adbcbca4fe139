#pragma once

#include "vq/record.h"

#include <cstdint>
#include <functional>
#include <string>
#include <utility>

// Short messages to the player from anywhere, also from code that knows no screen. The scene layer shows them.
namespace vq {

// Where they go: set once by the scene layer. Until then they are dropped.
struct HintReceivers {
    std::function<void(Record entry)> hint;             // [sid of hintFrame, values...]
    std::function<void(Record entry)> serverError;      // {result, channel, type}
};
extern HintReceivers hintReceivers;

void showMsgRow(Record entry);                          // as the server lists them
template <class... Values> void showMsg(std::int64_t sid, Values&&... values)
{
    showMsgRow(Record::array({sid, std::forward<Values>(values)...}));
}
void showText(std::string text);                         // any, with the title "Notice"
void showHttpErrorMsg(std::int64_t result, std::int64_t channel, std::int64_t type);

}  // namespace vq
