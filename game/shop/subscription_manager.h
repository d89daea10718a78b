#pragma once

namespace orbrush {

/// The paid membership. There is none yet.
class SubscriptionManager {
public:
    static bool IsGoldenSubscriptionActive() { return false; }
};

} // namespace orbrush
