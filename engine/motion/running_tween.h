#pragma once

#include "engine/motion/curve.h"
#include "engine/object/object.h"

#include <functional>

namespace orbrush {

/// What a tween does to its object.
class Change {
public:
    virtual ~Change() = default;
    virtual void Begin(Object*) {}             // when the delay is over: takes the value to start from
    virtual void Apply(Object*, float part) {} // 0 is the start, 1 the end
    virtual void End() {}                      // after each pass
};

struct RunningTween {
    int id = 0;
    Ref<Object> object;
    Ref<Tracked> owner; // the object or one component of it
    bool bound = false;
    std::unique_ptr<Change> change;

    Curve ease;
    double start = 0; // of the delay, later of the present pass
    float delay = 0, seconds = 0;
    bool realTime = false;

    int passes = 1; // left, -1 is endless
    bool pingPong = false, backwards = false;
    bool begun = false, ended = false;

    bool IsAlive() const { return !ended && (!bound || owner); }

    std::function<void()> onStart, onComplete;
    std::function<void(float)> onUpdate;
};

} // namespace orbrush
