#pragma once

namespace orbrush {

/// The paid membership. There is none yet.
class SubscriptionManager {
public:
    static bool IsGoldenSubscriptionActive() { return false; }
    static int FreeContinueCount() { return 0; } // that are left today
    static void UseFreeContinue() {}
};

} // namespace orbrush
