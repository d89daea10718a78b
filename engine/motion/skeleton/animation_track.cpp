/*
 * Plays one animation at a time and keeps a queue of those to follow. Step moves the time on,
 * gathers notices, starts the next entry when its wait is over, and then makes the pose. Three
 * poses work together: `own` is what the animation says, `from` is frozen when it takes over, and
 * `pose` is the blend that is shown.
 */
#include "engine/motion/skeleton/animation_track.h"

#include "engine/motion/ease.h"

#include <algorithm>

namespace orbrush {
namespace {
constexpr float HAIR = 0.0001f; // times are sums of many steps
} // namespace

AnimationTrack::AnimationTrack(std::shared_ptr<const Rig> playedRig) : rig(std::move(playedRig)) {
    from = own = pose = rig->Rest();
}

void AnimationTrack::Play(const Animation& animation, bool loop, float timeScale, float mix) {
    next.clear();
    Start({&animation, loop, timeScale, mix, 0});
    MakePose();
}

// When something still plays, -1 holds the wait back until Advance sees a pass end. Entries behind
// the first leave the count alone. Only a pointer is kept, so the animation has to outlive its
// turn.
void AnimationTrack::Queue(const Animation& animation, bool loop, float delay, float timeScale, float mix) {
    if (next.empty())
        sinceEnd = !current.animation || IsOver() ? 0 : -1;
    next.push_back({&animation, loop, timeScale, mix, delay});
}

void AnimationTrack::Start(const Entry& entry) {
    const bool isFirst = !current.animation;
    current = entry;
    if (isFirst)
        current.mix = 0;
    time = mixed = 0;
    // Below 0, so that notices at time 0 are told as well.
    told = sinceEnd = -1;
    from = pose;
}

std::vector<AnimationTrack::Notice> AnimationTrack::Step(float seconds) {
    std::vector<Notice> notices;
    if (sinceEnd >= 0)
        sinceEnd += seconds;
    mixed += seconds;
    if (current.animation)
        Advance(seconds * current.timeScale, notices);
    if (!next.empty() && sinceEnd >= next.front().delay) {
        // Copied out, as pop_front destroys the entry that Start would refer to.
        const Entry entry = next.front();
        next.pop_front();
        Start(entry);
    }
    MakePose();
    return notices;
}

void AnimationTrack::Advance(float seconds, std::vector<Notice>& notices) {
    const Animation& animation = *current.animation;
    if (IsOver())
        return;
    auto tell = [&](float until) {
        for (const Animation::Notice& notice : animation.notices)
            if (notice.time > told && notice.time <= until + HAIR)
                notices.push_back({false, notice.name});
        // The hair is included, so a notice told slightly early isn't told again in the next step.
        told = until + HAIR;
    };
    time += seconds;
    while (time >= animation.length - HAIR) {
        tell(animation.length);
        notices.push_back({true, animation.name});
        if (sinceEnd < 0)
            sinceEnd = 0;
        if (!current.loop) {
            // Exactly the length, because IsOver compares without the hair.
            time = animation.length;
            return;
        }
        // A pass may close a hair early: 0.99995 of 1 would leave a time below 0.
        time = std::max(0.0f, time - animation.length);
        told = -1;
    }
    tell(time);
}

void AnimationTrack::MakePose() {
    if (!current.animation)
        return;
    current.animation->Apply(time, own);
    // With a `mix` of 0 this is false at once, which also keeps the division from zero.
    if (mixed < current.mix)
        Mix(from, own, Apply(Ease::InOutSine, mixed / current.mix), pose);
    else
        pose = own;
}

} // namespace orbrush
