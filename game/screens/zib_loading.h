#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Covers the screen while scenes change.
class ZibLoading : public ZibSingletonSafe<ZibLoading> {
public:
    /// Nothing is covered, or about to be.
    bool IsSnowFlakeHidden() const { return true; }
    void Hide() {}
};

} // namespace orbrush
