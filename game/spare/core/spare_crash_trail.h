#pragma once

#include <string>

namespace orbrush {

/// More of what can accompany crash reports, see ZibFirebaseCrashlytics.
struct SpareCrashTrail {
    static void SetUserId(const std::string& id);
    static void SetAutoCollection(bool value);
    /// The last steps of advertisements: where most crashes of others' making come from.
    static void SetAdActivity(const std::string& format, const std::string& activity,
                              const std::string& network);
};

} // namespace orbrush
