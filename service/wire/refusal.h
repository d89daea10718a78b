#pragma once

#include <stdexcept>

namespace orbrush::service {

/// Why the service doesn't do what was asked. The numbers are those that the game knows.
enum class Why {
    Unsound = 1,
    NotAllowed = 2,
    TourneyOver = 3,
    Unknown = 4,
    Taken = 5,
    TooSoon = 6,
    LoginOfAnother = 10,
    WrongPassword = 11,
    EmailOfAnother = 12,
    OtherLogins = 13,
    LoginPresent = 14,
};

/// Undoes what the call has done so far. The text names nobody: it ends in crash reports.
struct Refusal : std::runtime_error {
    Refusal(Why why, const char* text) : std::runtime_error(text), why(why) {}
    Why why;
};

/// For what the game should keep as it is and ask for again later.
struct HttpRefusal : std::runtime_error {
    HttpRefusal(int status, const char* text) : std::runtime_error(text), status(status) {}
    int status;
};

} // namespace orbrush::service
