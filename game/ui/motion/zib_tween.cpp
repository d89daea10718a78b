#include "game/ui/motion/zib_tween.h"

#include "engine/draw/canvas.h"
#include "engine/draw/graphic.h"
#include "engine/ui/button.h"

namespace orbrush {
namespace {

using Action = std::function<void()>;

Routine CallAfter(double seconds, Action action) {
    co_await RealSeconds(seconds);
    action();
}

Routine CallInNextFrame(Action action) {
    // Asked for in an object's step, it must not come in the same frame's second half.
    const long frame = App().clock.frame;
    co_await Until([frame] { return App().clock.frame > frame; });
    action();
}

Routine CallAtEndOfFrame(Action action) {
    co_await EndOfFrame();
    action();
}

Routine Fade(Ref<CanvasGroup> group, float target, float time) {
    const double start = App().clock.gameTime;
    const float from = group->alpha;
    for (float part = 0; part < 1;) {
        part = time > 0 ? Clamp(float(App().clock.gameTime - start) / time, 0, 1) : 1;
        group->alpha = part < 1 ? Lerp(from, target, part) : target;
        co_await NextFrame();
        if (!group || group->alpha == target)
            co_return;
    }
}

} // namespace

void ZibTween::Delay(float delay, Action toAct) {
    if (toAct)
        StartRoutine(CallAfter(delay, std::move(toAct)));
}

void ZibTween::DelayFrame(Action onComplete) {
    if (onComplete)
        StartRoutine(CallInNextFrame(std::move(onComplete)));
}

void ZibTween::DelayEndFrame(Action onComplete) {
    if (onComplete)
        StartRoutine(CallAtEndOfFrame(std::move(onComplete)));
}

void ZibTween::ButtonInteractable(Ref<Button> button, float time) {
    if (!button)
        return;
    button->Lock();
    Delay(time, [button] {
        if (button)
            button->Unlock();
    });
}

void ZibTween::CrossFadeAlpha(Ref<CanvasGroup> group, float target, float time) {
    if (!group)
        return;
    fade.Stop();
    fade = StartRoutine(Fade(group, target, time));
}

void ZibTween::Stop() {
    fade.Stop();
}

void ZibTween::CrossFadeAlpha(Object& object, float target, float animationTime) {
    for (Ref<Graphic>& graphic : object.GetAllBelow<Graphic>())
        graphic->FadeTo(target, animationTime);
}

void ZibTween::SetAlpha(Object& object, float target) {
    for (Ref<Graphic>& graphic : object.GetAllBelow<Graphic>())
        graphic->color.a = target;
}

} // namespace orbrush
