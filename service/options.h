#pragma once

#include <cstdint>
#include <string>

namespace orbrush::service {

/// How the service was started.
struct Options {
    std::string data;       // its own folder
    std::string secrets;    // where the key lies that the game has too
    std::string gameId;     // the one it serves, in small letters
    bool isTest = false;    // it obeys who wants trouble, and the clocks of its callers
    uint64_t seed = 1;      // of the people who live there
    int tourneyMinutes = 0; // of a star tournament; 0: a week

    // Of a service that many machines share:
    std::string host; // empty: only the game that started it calls, and it ends with that
    int port = 0;
    std::string certificate, privateKey;
    bool isBehindProxy = false; // which tells from where each call has come
    std::string mail; // a command that gets each letter on its input; without one they stay on this machine

    bool IsShared() const { return !host.empty(); }
    bool EndsWithStarter() const { return !IsShared() || isTest; }
    /// The one game that calls has asked others for the true time; this machine's clock may be wrong.
    bool GoesByTheGamesClock() const { return !IsShared() || isTest; }

    /// Throws with a sentence when the words make no sense.
    static Options Read(int count, char** words);
};

} // namespace orbrush::service
