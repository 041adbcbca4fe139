#pragma once

#include <functional>
#include <utility>

namespace engine {

// Calls a handler that may be absent. Works on a copy, for the handler may replace itself or remove its owner.
template <class... Wanted, class... Given>
void notify(std::function<void(Wanted...)> handler, Given&&... values)
{
    if (handler) handler(std::forward<Given>(values)...);
}

}  // namespace engine
