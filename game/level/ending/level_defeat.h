#pragma once

#include "engine/object/object.h"

namespace orbrush {

/// What follows when no shot is left: the offer to go on, or the end.
class LevelDefeat final : public Component {
public:
    void AnnounceDefeated();

    static void Describe(Members& members);
};

} // namespace orbrush
