#pragma once

#include "engine/object/component.h"
#include "game/ui/tweens/tween_timer.h"

#include <functional>

namespace orbrush {

class Particles;

/// Draws all particles of its object to a target, harder and harder for a second, and then holds them there.
class TweenParticle final : public Component {
public:
    using Action = std::function<void()>;

    Ref<Object> target;
    float duration = 5;

    void Tween(float seconds, Ref<Object> newTarget, Action newOnComplete);
    void Tween();

    void OnStarted() override;
    void OnEnabled() override { Tween(); }
    void OnStep() override;
    static void Describe(Members& members);

private:
    Ref<Particles> ps;
    TweenTimer timer;
    bool isTweening = false;
    Action onComplete;
};

} // namespace orbrush
