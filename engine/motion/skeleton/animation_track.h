#pragma once

#include "engine/motion/skeleton/rig.h"

#include <deque>

namespace orbrush {

/// Plays the animations of a rig, one after another, each growing out of the pose that the last one left.
class AnimationTrack {
public:
    explicit AnimationTrack(std::shared_ptr<const Rig> rig);

    /// Starts an animation at once. `mix` is how long it takes to come over from the present pose.
    void Play(const Animation& animation, bool loop, float timeScale, float mix);
    /// Starts an animation when the present one, or its present pass, is over and some seconds more have
    /// passed.
    void Queue(const Animation& animation, bool loop, float delay, float timeScale, float mix);

    struct Notice {
        bool isEnd; // of an animation or of one pass of it; otherwise an event that stands in it
        std::string name;
    };
    /// Goes on, and tells what happened on the way.
    std::vector<Notice> Step(float seconds);

    const Pose& Present() const { return pose; }
    const Animation* Current() const { return current.animation; }
    bool IsOver() const { return !current.loop && current.animation && time >= current.animation->length; }

private:
    struct Entry {
        const Animation* animation = nullptr;
        bool loop = false;
        float timeScale = 1;
        float mix = 0;
        float delay = 0;
    };
    void Start(const Entry& entry);
    void Advance(float seconds, std::vector<Notice>& notices);
    void MakePose();

    std::shared_ptr<const Rig> rig;
    Entry current;
    std::deque<Entry> next;
    float time = 0;      // of the animation
    float told = -1;     // up to there its events have been told
    float sinceEnd = -1; // how long the next one has waited since a pass ended; below 0: none has
    float mixed = 0;     // since it took over
    Pose from, own, pose;
};

} // namespace orbrush
