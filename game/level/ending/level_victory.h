#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"

namespace orbrush {

/// What follows a won level: from the last bubble to the win screen.
class LevelVictory final : public Component {
public:
    /// The rules have found the level won. What they did last may still have to be seen.
    void AnnounceVictory();

    static void Describe(Members& members);

private:
    Routine Celebrate();
};

} // namespace orbrush
