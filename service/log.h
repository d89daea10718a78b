#pragma once

#include "engine/base/date_time.h"

#include <mutex>
#include <string>

namespace orbrush::service {

/// What may be known of a call: nothing that was said, and nobody's name.
struct LogLine {
    std::string path = "?"; // only a known one: others are whatever somebody liked to send
    int httpStatus = 200, status = 0;
    std::string account; // only a few letters of what SHA-256 makes of it are written
};

/// A line for each call, in a file that begins anew now and then; the last one before is kept. From any
/// thread.
class CallLog {
public:
    explicit CallLog(std::string file) : file(std::move(file)) {}
    void Write(const LogLine& line, double milliseconds);

private:
    std::mutex mutex; // the service's own would have each reply wait for others once more
    std::string file;
};

} // namespace orbrush::service
