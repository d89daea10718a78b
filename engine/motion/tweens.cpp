/*
 * Moves tweens on, once a frame. Step walks the list, Advance works out how far a tween has come
 * and applies that, and EndPass decides whether it goes on, turns back or ends. Callbacks may add
 * and cancel tweens on the way, so cancelling only marks a tween as ended; Step drops the marked
 * ones after its walk.
 */
#include "engine/motion/tweens.h"

#include "engine/app/clock.h"
#include "engine/motion/running_tween.h"
#include "engine/object/guard.h"

#include <algorithm>
#include <utility>

namespace orbrush {
namespace {

constexpr double HAIR = 1e-6; // times are sums of many steps

/// Like Guarded, but names the object only when it must: this runs for each tween in each frame.
template <class F> void Guard(const RunningTween& tween, const char* what, F call) {
    if (!tween.IsAlive())
        return;
    try {
        call();
    } catch (...) {
        LogCaught((tween.object ? tween.object->Path() + ", " : "") + what);
    }
}

// The function is moved out while it runs, so that setting a new one from within doesn't destroy
// the one that is running. It goes back only if no new one was set.
template <class F, class... A>
void CallBack(const RunningTween& tween, const char* what, F& call, A... arguments) {
    if (!call)
        return;
    F now = std::exchange(call, nullptr); // it may set itself anew on the way
    Guard(tween, what, [&] { now(arguments...); });
    if (!call)
        call = std::move(now);
}

} // namespace

Tweens::Tweens(const Clock& clock) : clock(clock) {}
// Stands here because RunningTween is a complete type only in this file.
Tweens::~Tweens() = default;

double Tweens::Now(const RunningTween& tween) const {
    return tween.realTime ? clock.realTime : clock.gameTime;
}

int Tweens::Add(std::unique_ptr<RunningTween> tween) {
    // Ids only grow, so appending keeps the list sorted for the binary search in Find.
    tween->id = ++lastId;
    tween->start = Now(*tween);
    running.push_back(std::move(tween));
    return lastId;
}

RunningTween* Tweens::Find(int id) const {
    auto found = std::lower_bound(running.begin(), running.end(), id,
                                  [](auto& tween, int wanted) { return tween->id < wanted; });
    return found != running.end() && (*found)->id == id && !(*found)->ended ? found->get() : nullptr;
}

void Tweens::Cancel(int id) {
    if (RunningTween* tween = Find(id))
        tween->ended = true;
}

void Tweens::Cancel(const Object& object) {
    for (auto& tween : running)
        if (tween->object == &object)
            tween->ended = true;
}

void Tweens::Step() {
    const size_t count = running.size(); // what callbacks add begins in the next frame
    for (size_t i = 0; i < count; ++i) {
        // A callback that adds a tween may move the list in memory, but not the tween that this
        // refers to.
        RunningTween& tween = *running[i];
        if (!tween.IsAlive())
            tween.ended = true;
        else
            Advance(tween);
    }
    std::erase_if(running, [](auto& tween) { return tween->ended; });
}

void Tweens::Advance(RunningTween& tween) {
    const double now = Now(tween);
    if (!tween.begun) {
        if (now < tween.start + tween.delay - HAIR)
            return;
        tween.begun = true;
        // Counts from the end of the delay, not from this frame: start 2, delay 0.3 and now 2.31
        // leave 0.01 seconds already passed.
        tween.start += tween.delay;
        CallBack(tween, "the start of a tween", tween.onStart);
        Guard(tween, "the start of a tween", [&] { tween.change->Begin(tween.object.Get()); });
    }

    const double passed = now - tween.start;
    // A tween of 0 seconds is over at once, so the division below never meets a zero.
    const bool over = passed >= tween.seconds - HAIR;
    const float time = over ? 1 : float(passed / tween.seconds);
    const float part = tween.ease.At(tween.backwards ? 1 - time : time);
    Guard(tween, "a tween", [&] { tween.change->Apply(tween.object.Get(), part); });
    CallBack(tween, "the update of a tween", tween.onUpdate, part);
    if (over && tween.IsAlive())
        EndPass(tween, now);
}

void Tweens::EndPass(RunningTween& tween, double now) {
    // The rest of the frame counts for the next pass: start 2, 0.5 seconds long and now 2.52 give
    // a new start of 2.5.
    tween.start += tween.seconds;
    if (now - tween.start > tween.seconds)
        tween.start = now; // after a long sleep it goes on from here, and makes up for nothing
    if (tween.pingPong && !std::exchange(tween.backwards, !tween.backwards))
        return;
    // A negative count never ends. With 2, the first pass leaves 1 and the second is the last;
    // there and back counts as one.
    const bool last = tween.passes >= 0 && --tween.passes <= 0;
    Guard(tween, "a delayed call", [&] { tween.change->End(); });
    if (last) {
        CallBack(tween, "the end of a tween", tween.onComplete);
        tween.ended = true;
    }
}

} // namespace orbrush
