#pragma once

#include "service/wire/json.h"

#include <list>
#include <mutex>
#include <optional>

namespace orbrush::service {

/// What a test wants to go wrong with a call.
struct Trouble {
    enum class Kind { Delay, Status, Refuse, Broken, Empty, Deep, Drop, Endless };
    Kind kind;
    double seconds = 0;   // of a delay
    int code = 0;         // of a status or a refusal
    std::string text;     // of a refusal
    bool isAfter = false; // the call does its work, and only its reply is lost
};

class Troubles {
public:
    /// Throws when the request makes no sense.
    void Add(const Json& request);
    /// The one that waits for this path.
    std::optional<Trouble> Take(const std::string& path);

private:
    struct Waiting {
        std::string path;
        int64_t times;
        Trouble trouble;
    };
    std::mutex mutex;
    std::list<Waiting> waiting;
};

} // namespace orbrush::service
