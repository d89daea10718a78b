#pragma once

#include "engine/app/application.h"

#include <algorithm>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <functional>
#include <stdexcept>
#include <stdlib.h>
#include <string>
#include <vector>

namespace orbrush {

/// By the clock on the wall, as the player waits, or by the work of all processors, where programs that run
/// beside must not count.
inline double Milliseconds(const std::function<void()>& call, clockid_t clock = CLOCK_MONOTONIC) {
    const auto now = [clock] {
        timespec time{};
        clock_gettime(clock, &time);
        return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
    };
    const double before = now();
    call();
    return now() - before;
}

inline double Middle(std::vector<double> all) {
    std::ranges::nth_element(all, all.begin() + std::ptrdiff_t(all.size() / 2));
    return all[all.size() / 2];
}
inline double Slowest(const std::vector<double>& all) {
    return *std::ranges::max_element(all);
}

inline double Median(int times, const std::function<void()>& call, clockid_t clock = CLOCK_MONOTONIC) {
    std::vector<double> all;
    for (int i = 0; i < times; ++i)
        all.push_back(Milliseconds(call, clock));
    return Middle(std::move(all));
}

/// A folder of its own, so that the player's saves stay as they are.
struct OwnSaves {
    std::string folder = (std::filesystem::temp_directory_path() / "orbrush-benchmark-XXXXXX").string();
    OwnSaves() {
        if (!mkdtemp(folder.data()))
            throw std::runtime_error("no folder can be made in " + folder);
    }
    ~OwnSaves() { std::filesystem::remove_all(folder); }
    OwnSaves(const OwnSaves&) = delete;

    ApplicationOptions Options() const {
        ApplicationOptions options;
        options.saves = options.secrets = folder;
        return options;
    }
};

} // namespace orbrush
