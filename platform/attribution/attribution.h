#pragma once

#include "platform/analytics/event_log.h"

namespace orbrush {

/// Learns which players of which campaign come far and buy things. Nothing leaves this machine.
/// Reached by App().Service<Attribution>().
class Attribution : public EventLog {
public:
    Attribution() : EventLog("attribution.jsonl") {}

    std::string customUserId, deviceToken; // never written
};

} // namespace orbrush
