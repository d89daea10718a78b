#pragma once

#include "engine/draw/picture.h"
#include "engine/motion/curve.h"
#include "engine/object/object.h"
#include "game/core/asset_bundle_manager.h"

#include <functional>
#include <vector>

namespace orbrush {

/// Lets coins, pins or stars burst out of its own place on the map, and flies them one after the other to the
/// button that they are for.
class MapRewardController final : public Component {
public:
    Ref<Object> destination;
    ObjectTemplate item;
    Picture sprite;              // that the items show
    float gap = 0.12f;           // seconds between two
    float effectDuration = 0.7f; // of a flight
    float spread = 0.5f;         // sideways, where they come up
    bool lastAbove = true;       // each before the one that came up before it
    float waitSecBeforeMove = 0.45f;
    Curve moveType = Ease::InQuad;
    ObjectTemplate othertoSpawn; // where the last one lands

    /// Without a destination they stay where they came up, and onComplete is never called.
    void Show(int count, std::function<void()> onComplete, const Ref<Object>& newDestination = nullptr);
    void MoveItemToDestination(const Ref<Object>& shown, float travelTime, bool unscaledTime, bool last);
    /// The flight's, shared out among those of the last burst.
    float EffectDuration() const { return sharedDuration; }

    static void Describe(Members& members);

private:
    void ShowSome(int some) { Show(some, nullptr); }
    Routine Burst();
    void Fly(const Ref<Object>& shown, float travelTime, bool unscaledTime, bool last);
    void Arrive(const Ref<Object>& shown, bool last);

    std::function<void()> OnComplete;
    std::vector<Ref<Object>> instancesQueue;
    int count = 0;
    float sharedDuration = 0;
};

} // namespace orbrush
