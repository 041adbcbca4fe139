#pragma once

#include "engine/services.h"

#include <map>
#include <string>
#include <vector>

// The phone's native code as a test wants it: it notes every call and answers what it was told.
class ScriptedBridge : public engine::NativeBridge
{
public:
    struct Call {
        std::string className, method;
        std::vector<std::string> arguments;
        std::string signature;
    };
    std::vector<Call> calls;
    std::map<std::string, std::string> answers;     // by method; without one a call succeeds with an empty value
    std::map<std::string, Callback> callbacks;      // by method, as the client registered them

    Result call(const std::string& className, const std::string& method, const std::vector<std::string>& arguments,
                const std::string& signature) override
    {
        calls.push_back({className, method, arguments, signature});
        const auto answer = answers.find(method);
        return {true, answer == answers.end() ? std::string() : answer->second};
    }
    bool setCallback(const std::string&, const std::string& method, Callback callback) override
    {
        callbacks[method] = std::move(callback);
        return true;
    }
    int count(const std::string& method) const
    {
        int result = 0;
        for (const Call& call : calls) result += call.method == method;
        return result;
    }
};
