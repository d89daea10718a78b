#pragma once

#include "game/core/log.h"
#include "platform/device/device.h"

namespace orbrush {

class ZibPlatformUtility {
public:
    /// Another program, by a name like "org.example.Puzzle".
    static bool IsPackageInstalled(const std::string& packageName) {
        const bool isInstalled = IsProgramInstalled(packageName);
        if (!isInstalled)
            ZibLog::Info("Package " + packageName + " is not installed");
        return isInstalled;
    }
};

} // namespace orbrush
