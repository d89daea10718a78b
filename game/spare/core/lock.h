#pragma once

#include "game/core/singleton.h"

#include <map>
#include <string>

namespace orbrush {

/// Named switches by which features keep each other from starting. Has nothing to do with threads.
class ZibLock : public ZibSingleton<ZibLock> {
public:
    void Lock(const std::string& lockName) { lockMap[lockName] = true; }
    void Release(const std::string& lockName) { lockMap[lockName] = false; }
    /// The default counts until the name has been locked or released once.
    bool IsLocked(const std::string& lockName, bool defaultVal) const {
        auto known = lockMap.find(lockName);
        return known == lockMap.end() ? defaultVal : known->second;
    }
    bool IsOpen(const std::string& lockName, bool defaultVal) const {
        return !IsLocked(lockName, !defaultVal);
    }

private:
    std::map<std::string, bool> lockMap;
};

} // namespace orbrush
