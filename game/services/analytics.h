#pragma once

#include <string>

namespace orbrush {

/// One operation for each kind of event that the game reports.
class ZibFirebaseAnalytics {
public:
    static void SendLowMemoryHit(const std::string& lastEvent, const std::string& sceneName,
                                 const std::string& adNetwork);
};

} // namespace orbrush
