#pragma once

#include "engine/base/date_time.h"

#include <functional>
#include <memory>
#include <string>

namespace orbrush {

class HttpTransport;

/// An outside world for tests and the driver, in which nothing is left to chance. Its sites know the time
/// that they are told, whatever is done to the device's clock. Nothing else is to be had from them. Programs
/// on this machine are asked for real.
std::unique_ptr<HttpTransport> MakeStandInWorld(std::function<DateTime()> now);

/// How long the game waits there for programs on this machine. Reached by App().Service<SlowMachine>().
struct SlowMachine {
    double seconds = 0;
};

/// As web servers write it: "Sun, 06 Nov 1994 08:49:37 GMT".
std::string FormatHttpDate(DateTime utc);

} // namespace orbrush
