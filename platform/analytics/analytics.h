#pragma once

#include <string>
#include <utility>
#include <vector>

namespace orbrush {

struct AnalyticsEvent {
    std::string name;
    std::vector<std::pair<std::string, std::string>> parameters;
};

/// What the game tells its makers about how it is played. Nothing leaves this machine.
/// Reached by App().Service<Analytics>().
class Analytics {
public:
    void Log(AnalyticsEvent event) {
        if (events.size() == KEPT_EVENTS)
            events.erase(events.begin(), events.begin() + KEPT_EVENTS / 2);
        events.push_back(std::move(event));
    }
    const std::vector<AnalyticsEvent>& Events() const { return events; }

private:
    static constexpr long KEPT_EVENTS = 1000;
    std::vector<AnalyticsEvent> events;
};

} // namespace orbrush
