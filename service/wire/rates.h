#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <string>

namespace orbrush::service {

/// How often somebody may do something. Forgotten when the service ends.
class Rates {
public:
    /// Counts it, unless it was done that often within the last seconds.
    bool Allow(const std::string& what, size_t times, int64_t seconds, int64_t now);
    /// Whether it was done, and counts still.
    bool Knows(const std::string& what, int64_t now) const;
    /// The same for all who call from a machine, and less strictly for the network around it.
    bool AllowFrom(const std::string& machine, const std::string& what, size_t times, int64_t seconds,
                   int64_t now);

private:
    void ForgetOld(int64_t now);

    struct Done {
        std::deque<int64_t> times;
        int64_t keptFor = 0;
    };
    std::map<std::string, Done> done;
    int64_t lookAgain = 0;
};

} // namespace orbrush::service
