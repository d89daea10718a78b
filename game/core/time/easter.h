#pragma once

namespace orbrush {

class EasterDetector {
public:
    /// From ten days before Easter Sunday to two days after it.
    static bool IsEaster();
};

} // namespace orbrush
