#pragma once

#include "engine/object/component.h"

namespace orbrush {

/// The boosters that come with the start of a level.
class LevelBoosters final : public Component {
public:
    /// The level can be played from now on. Whoever plays boosters into it first takes TouchLock::Boosters,
    /// and gives it back when they have done their work.
    void LevelStarted();

    static void Describe(Members& members);
};

} // namespace orbrush
