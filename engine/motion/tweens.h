#pragma once

#include "engine/object/ref.h"

#include <memory>
#include <vector>

namespace orbrush {

class Object;
struct Clock;
struct RunningTween;

/// All tweens that run, in the order in which they were made. They are made by `Tween` of tween.h.
class Tweens {
public:
    explicit Tweens(const Clock& clock);
    ~Tweens();

    void Cancel(int id);
    void Cancel(const Object& object); // all that run on it
    bool IsRunning(int id) const { return Find(id) != nullptr; }

    /// One frame.
    void Step();

private:
    friend class Tween;
    friend class TweenHandle;
    int Add(std::unique_ptr<RunningTween> tween);
    RunningTween* Find(int id) const;
    void Advance(RunningTween& tween);
    void EndPass(RunningTween& tween, double now);
    double Now(const RunningTween& tween) const;

    const Clock& clock;
    std::vector<std::unique_ptr<RunningTween>> running; // by id
    int lastId = 0;
};

} // namespace orbrush
