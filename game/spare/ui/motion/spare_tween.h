#pragma once

#include "game/core/singleton.h"

#include <functional>

namespace orbrush {

class Button;
class CanvasGroup;

/// More of ZibTween. What it does ends when its call has come, whatever happens to who asked: look whether
/// the thing still exists.
class SpareTween : public ZibSingleton<SpareTween> {
public:
    /// Calls after some seconds of real time.
    void Delay(float delay, std::function<void()> toAct);
    /// Keeps a second touch away for some seconds of real time.
    void ButtonInteractable(Ref<Button> button, float time);

    /// Fades a group in game time. A new one ends the last.
    void CrossFadeAlpha(Ref<CanvasGroup> group, float target, float time);
    void Stop();

    /// Fades all that can be seen of an object, each from its own colour.
    void CrossFadeAlpha(Object& object, float target, float animationTime);
    void SetAlpha(Object& object, float target);

private:
    RoutineHandle fade;
};

} // namespace orbrush
