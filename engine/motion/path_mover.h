#pragma once

#include "engine/motion/path.h"
#include "engine/object/event.h"
#include "engine/object/object.h"

namespace orbrush {

/// A place on a path, which may have something to say: `<PathPoint reached="Bird.Rest(3)"/>`.
class PathPoint final : public Component {
public:
    Event<> Reached;
    static void Describe(Members& members);
};

/// Moves its object along the children of another, one after the other.
class PathMover final : public Component {
public:
    Ref<Object> path;
    float speed = 1;      // world units a second
    bool reverse = false; // from the last to the first
    bool loop = false;    // back to the start at the end, and on
    bool smooth = true;   // a bend through all points, or straight from one to the next
    bool turns = false;   // its right side leads
    bool startWhenShown = false;

    Event<int> Reached; // the number of a point on the path
    Event<> Arrived;    // at the end; in a loop each time

    void Start(); // from the beginning
    void Stop();
    void Pause();
    void Resume();
    bool IsMoving() const { return state == State::Moving; }

    void OnEnabled() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    enum class State : unsigned char { Idle, Moving, Paused };
    void Place();
    void Reach(int point);

    Path way;
    State state = State::Idle;
    float walked = 0; // world units, in the way's own direction or against it
    int next = 0;     // how many points were reached
    int points = 0;
};

} // namespace orbrush
