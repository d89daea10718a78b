#pragma once

namespace orbrush {

class EasterDetector {
public:
    /// From ten days before Easter Sunday to the beginning of the second day after it.
    static bool IsEaster();
};

} // namespace orbrush
