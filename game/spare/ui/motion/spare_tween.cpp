/*
 * Delays calls, locks buttons for a while and fades what is drawn. Its routines run on this
 * singleton rather than on the object concerned, so they have to check whether that object still
 * exists. Group fades share one handle, while the fades of an object's graphics are left to the
 * graphics themselves.
 */
#include "game/spare/ui/motion/spare_tween.h"

#include "engine/draw/canvas.h"
#include "engine/draw/graphic.h"
#include "engine/ui/button.h"

namespace orbrush {
namespace {

Routine CallAfter(double seconds, std::function<void()> action) {
    co_await RealSeconds(seconds);
    action();
}

// Sets the alpha before it waits, so a time of 0 takes effect without a division by zero. The last
// part assigns the target itself, free of rounding. It also ends early if the group has gone or
// its alpha already equals the target.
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

void SpareTween::Delay(float delay, std::function<void()> toAct) {
    if (toAct)
        StartRoutine(CallAfter(delay, std::move(toAct)));
}

void SpareTween::ButtonInteractable(Ref<Button> button, float time) {
    if (!button)
        return;
    button->Lock();
    Delay(time, [button] {
        if (button)
            button->Unlock();
    });
}

void SpareTween::CrossFadeAlpha(Ref<CanvasGroup> group, float target, float time) {
    if (!group)
        return;
    // One handle serves whichever group is fading, so a fade of another group stops this one where
    // it has got to.
    fade.Stop();
    fade = StartRoutine(Fade(group, target, time));
}

void SpareTween::Stop() {
    fade.Stop();
}

void SpareTween::CrossFadeAlpha(Object& object, float target, float animationTime) {
    for (Ref<Graphic>& graphic : object.GetAllBelow<Graphic>())
        graphic->FadeTo(target, animationTime);
}

void SpareTween::SetAlpha(Object& object, float target) {
    for (Ref<Graphic>& graphic : object.GetAllBelow<Graphic>())
        graphic->color.a = target;
}

} // namespace orbrush
