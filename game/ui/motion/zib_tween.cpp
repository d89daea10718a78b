#include "game/ui/motion/zib_tween.h"

namespace orbrush {
namespace {

using Action = std::function<void()>;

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

} // namespace

void ZibTween::DelayFrame(Action onComplete) {
    if (onComplete)
        StartRoutine(CallInNextFrame(std::move(onComplete)));
}

void ZibTween::DelayEndFrame(Action onComplete) {
    if (onComplete)
        StartRoutine(CallAtEndOfFrame(std::move(onComplete)));
}

} // namespace orbrush
