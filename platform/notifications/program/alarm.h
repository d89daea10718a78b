#pragma once

#include <string>
#include <vector>

namespace orbrush {

class SessionBus;

/// Has this program started again when more is due, by a timer of the player's systemd. It also works after
/// the machine was switched off: then at the next login.
class Alarm {
public:
    explicit Alarm(SessionBus& bus) : bus(bus) {}

    /// For these moments, in seconds since 1970, instead of all earlier ones. False where there is no such
    /// timer.
    bool Set(const std::vector<double>& moments);

    // The two files that systemd reads.
    static std::string TimerText(const std::vector<double>& moments);
    static std::string ServiceText(const std::string& program);

private:
    bool Call(const char* operation, const char* unit = nullptr);

    SessionBus& bus;
    std::string known; // the timer's text when it was last set
};

} // namespace orbrush
