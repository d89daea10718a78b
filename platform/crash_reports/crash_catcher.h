#pragma once

#include <string>

namespace orbrush {

/// Leaves a report when the process dies by a fault of its own. At that moment next to nothing may be done
/// any more, so all that the report tells is kept ready beforehand.
class CrashCatcher {
public:
    /// From now on, for the whole process. `file` is where the report goes, in a folder that exists.
    static void Begin(const std::string& file);
    /// Goes into the report as it stands.
    static void SetTrail(const std::string& text);
};

} // namespace orbrush
