/*
 * Passes short messages to the receivers, testing each first because calling an empty
 * std::function throws std::bad_function_call.
 */
#include "vq/hints.h"

namespace vq {

HintReceivers hintReceivers;

void showMsgRow(Record entry)
{
    if (hintReceivers.hint) hintReceivers.hint(std::move(entry));
}

void showText(std::string text)
{
    constexpr int plainText = 6001;
    // showText("Hi") passes on [6001, "Hi"].
    showMsg(plainText, std::move(text));
}

void showHttpErrorMsg(std::int64_t result, std::int64_t channel, std::int64_t type)
{
    if (hintReceivers.serverError) hintReceivers.serverError({{"result", result}, {"channel", channel}, {"type", type}});
}

}  // namespace vq
