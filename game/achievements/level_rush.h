#pragma once

#include "engine/object/routine.h"

namespace orbrush {

class Object;

/// A thunderstorm over the map that carries the player from level 16 to level 20: four levels with all their
/// stars, and three gifts.
class LevelRush {
public:
    static constexpr const char* PP_STATUS = "LR_UNLOCK_STATUS"; // "N" while it runs, "Y" afterwards
    static constexpr int BOX_LEVEL = 15, TO_LEVEL = 20;

    /// All is the player's from the first moment on; the rest is to be looked at.
    static Routine Run(Object& box);
    /// After one that was cut short.
    static void Repair();

private:
    static void SetLevelStar();
};

} // namespace orbrush
