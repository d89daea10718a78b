#pragma once

#include <chrono>
#include <functional>
#include <thread>

namespace orbrush {

/// For what another thread or program does in its own time: looks again and again, with `meanwhile` between
/// two looks. False when it hasn't come after so long that it never will, however slow the machine.
inline bool Happens(
    const std::function<bool()>& condition, const std::function<void()>& meanwhile = [] {}) {
    using std::chrono::steady_clock;
    for (const auto end = steady_clock::now() + std::chrono::seconds(20); !condition(); meanwhile()) {
        if (steady_clock::now() > end)
            return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
}

} // namespace orbrush
