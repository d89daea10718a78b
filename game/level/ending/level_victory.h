#pragma once

#include "engine/object/object.h"

namespace orbrush {

/// What follows a won level: from the last bubble to the win screen.
class LevelVictory final : public Component {
public:
    /// The level is won, and the player has seen the last bubble go.
    void AnnounceVictory();

    static void Describe(Members& members);
};

} // namespace orbrush
