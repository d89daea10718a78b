#pragma once

#include <string>

namespace orbrush {

/// Leaves a trail that accompanies every crash report.
class ZibFirebaseCrashlytics {
public:
    static void SendLog(const std::string& text);
    static void LastUIPopup(const std::string& popupName);
};

} // namespace orbrush
