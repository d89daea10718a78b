#pragma once

#include "game/core/asset_bundle_manager.h"

#include <functional>

namespace orbrush {

/// A star that a level has earned for the tournament.
class TourneyTrophy : public Component {
public:
    float Delay = 0; // seconds
    Vec3 Manipulate; // bends its way
    ObjectTemplate effect;

    void Show(Ref<Object> destination, std::function<void()> onComplete = nullptr);
    static void Describe(Members& members);
};

} // namespace orbrush
