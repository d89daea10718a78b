#pragma once

#include "engine/base/date_time.h"

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <variant>
#include <vector>

namespace orbrush {

/// Something that happened in the game, and what there is to say about it. Two parameters may have one name.
struct AnalyticsEvent {
    using Value = std::variant<std::string, int64_t, double>;
    struct Parameter {
        std::string name;
        Value value;
    };
    std::string name;
    std::vector<Parameter> parameters;
    std::optional<DateTime> happenedAt = {}; // else just now
};

/// Keeps events where the player, a tester and a test can read them: the latest in memory, and each as a line
/// of JSON in a file of the folder of saves. Of a file that has grown too long, the older half goes.
class EventLog {
public:
    static constexpr size_t LONGEST_FILE = 1 << 20; // bytes

    explicit EventLog(const std::string& fileName);
    void Log(AnalyticsEvent event);
    const std::vector<AnalyticsEvent>& Events() const { return events; }
    const std::string& File() const { return file; }

private:
    bool HasRoomFor(size_t bytes) const;
    bool DropOlderHalf() const;

    std::string file;
    std::vector<AnalyticsEvent> events;
};

} // namespace orbrush
