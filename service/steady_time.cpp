#include "service/steady_time.h"

#include "engine/base/text.h"
#include "engine/base/write_whole.h"

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <utility>

namespace orbrush::service {
namespace {

int64_t SinceBoot() {
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return time.tv_sec;
}

} // namespace

SteadyTime::SteadyTime(std::string keptIn) : file(std::move(keptIn)) {
    toldLast = std::atoll(ReadFile(file).value_or("").c_str());
    bootedAt = std::max<int64_t>(std::time(nullptr), toldLast) - SinceBoot();
}

int64_t SteadyTime::Tell() {
    const std::lock_guard guard(mutex);
    const int64_t now = bootedAt + SinceBoot();
    std::error_code ignored;                // a full disk must not stop the time
    if (std::exchange(toldLast, now) < now) // however many ask
        WriteWhole(file, std::to_string(now), ignored);
    return now;
}

} // namespace orbrush::service
