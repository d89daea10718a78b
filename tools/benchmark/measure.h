#pragma once

#include <chrono>
#include <fstream>
#include <functional>

namespace orbrush {

inline double Milliseconds(const std::function<void()>& call) {
    const auto start = std::chrono::steady_clock::now();
    call();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

inline double MegabytesInUse() {
    long pages = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> pages >> resident;
    return double(resident) * 4096 / (1 << 20);
}

} // namespace orbrush
