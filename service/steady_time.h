#pragma once

#include <cstdint>
#include <mutex>
#include <string>

namespace orbrush::service {

/// What this service tells a game that can ask nobody else for the time. It goes on while the machine sleeps,
/// and never goes back, whatever is done to the machine's clock.
class SteadyTime {
public:
    /// The file keeps what was told last.
    explicit SteadyTime(std::string file);
    /// Seconds since 1970.
    int64_t Tell();

private:
    const std::string file;
    std::mutex mutex;
    int64_t bootedAt = 0, toldLast = 0;
};

} // namespace orbrush::service
