#pragma once

#include "game/core/singleton.h"

#include <cstdlib>
#include <functional>
#include <string>

namespace orbrush {

/// Whether the player may be followed from one app to the next. Nobody is: there is no such identifier here,
/// and nobody is asked for it.
class AdvertisingIdentifierController : public ZibSingleton<AdvertisingIdentifierController> {
public:
    static void RequestIDFAConsent(const std::function<void()>&) {}
    static std::string GetIDFA() { return ""; }
    static int GetAuthorizationStatus() { return 0; }
    static bool IsTrackingStatusNotKnown() { return true; }
    static bool IsTrackingStatusKnown() { return false; }
    static bool IsTrackingEnabledByUser() { return false; }
    static bool IsIos14() { return false; }
    static bool IsAppleForcingAttForIos14() { return false; }
    /// The number before the first dot.
    static int GetVersion(const std::string& version) { return std::atoi(version.c_str()); }
};

} // namespace orbrush
