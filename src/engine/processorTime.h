#pragma once

#include <ctime>

namespace engine {

// Processor seconds of this thread: what else the machine does, or a driver that paints on threads of its own, stays out.
inline double processorTime()
{
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

}  // namespace engine
