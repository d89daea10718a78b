#pragma once

#include "game/core/kinds/boost_type.h"
#include "game/ui/input/button.h"

#include <vector>

namespace orbrush {

/// While Level Up is on: every bubble in the cannon is a power bubble, and the shots never go down.
class LevelUpButton final : public ZibButtonInteractable {
public:
    std::vector<int> ValidBoosters; // ids of bubbles

    static BoostType GetBoostType(int bubbleId);

    void OnStarted() override;
    void OnStep() override;

private:
    int levelUpMinBalls = 0; // below which the shots don't fall; 0 until Level Up is on
};

} // namespace orbrush
