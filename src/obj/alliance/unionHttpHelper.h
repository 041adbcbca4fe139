#pragma once

#include <cstdint>
#include <functional>
#include <string>

// Changes of the alliance's settings that several screens ask for.
class UnionHttpHelper
{
public:
    void init() {}
    void changeUnionIcon(std::int64_t picture, std::function<void()> hideLoading = {});
    void changeUnionAnnounce(const std::string& text, std::function<void()> onDone, std::function<void()> hideLoading = {});
};
