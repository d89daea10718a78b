#pragma once

#include <string>

namespace orbrush::service {

/// How the service was started.
struct Options {
    std::string data;    // its own folder
    std::string secrets; // where the key lies that the game has too
    std::string gameId;  // the one it serves, in small letters
    bool isTest = false; // it obeys who wants trouble, and the clocks of its callers

    /// Throws with a sentence when the words make no sense.
    static Options Read(int count, char** words);
};

} // namespace orbrush::service
