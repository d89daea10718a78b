#pragma once

#include "engine/base/vector.h"
#include "engine/object/ref.h"
#include "engine/object/routine.h"

#include <functional>

namespace orbrush {

class SelectLevel;

/// A thunderstorm over the map that carries the player from level 16 to level 20: four levels with all their
/// stars, and three gifts.
class LevelRush {
public:
    static constexpr const char* PP_STATUS = "LR_UNLOCK_STATUS"; // "N" while it runs, "Y" afterwards
    static constexpr int BOX_LEVEL = 15, TO_LEVEL = 20;

    /// All is the player's from the first moment on; the rest is to be looked at.
    static Routine Run(Vec3 box, std::function<void()> onComplete);
    /// After one that was cut short.
    static void Repair();

private:
    static void SetLevelStar();
    static Routine Follow(Ref<SelectLevel> button);
};

} // namespace orbrush
