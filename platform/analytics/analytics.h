#pragma once

#include "platform/analytics/event_log.h"

#include <map>

namespace orbrush {

/// What the game tells its makers about how it is played. Nothing leaves this machine.
/// Reached by App().Service<Analytics>().
class Analytics : public EventLog {
public:
    Analytics() : EventLog("analytics.jsonl") {}

    void Log(AnalyticsEvent event) {
        if (isCollecting)
            EventLog::Log(std::move(event));
    }
    bool isCollecting = true;
    std::string userId;
    std::map<std::string, std::string> userProperties; // what all events of this player have in common
};

} // namespace orbrush
