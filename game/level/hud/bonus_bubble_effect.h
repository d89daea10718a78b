#pragma once

#include "engine/object/event.h"
#include "engine/object/object.h"
#include "engine/object/routine.h"
#include "game/core/asset_bundle_manager.h"

#include <functional>

namespace orbrush {

/// Shots that a player is given: small bubbles fly one after another to the counter and burst there.
class BonusBubbleEffect final : public Component {
public:
    using Action = std::function<void()>;

    float min_delay = 0.2f; // seconds between two of them
    Ref<Object> startPosition, endPosition;
    ObjectTemplate bubbleTemplate; // with a SpriteRenderer and a _TweenPosition
    ObjectTemplate particleEffect; // for each arrival
    Event<> onFinish;              // at each arrival

    void ShowEffect(bool randomColor, int count, float duration, Action callbackForEachCount,
                    Action finalCallback = nullptr);

    static void Describe(Members& members);

private:
    Routine FlyIn(bool randomColor, int count, float duration, Action callbackForEachCount,
                  Action finalCallback);
};

} // namespace orbrush
