/*
 * Carries an object along a way made from the positions of another object's children. Start builds
 * the way, and OnStep then spends the distance of each step from point to point, placing the
 * object and raising events. Both `walked` and `next` count from the end where the walk began, and
 * are turned round for `reverse` only when the way is asked. Handlers may start, stop or pause the
 * mover, so its state is looked at again after each event.
 */
#include "engine/motion/path_mover.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"

namespace orbrush {
namespace {
const ComponentName<PathPoint> PATH_POINT("PathPoint");
const ComponentName<PathMover> PATH_MOVER("PathMover");
} // namespace

void PathPoint::Describe(Members& members) {
    Component::Describe(members);
    members.Add("reached", &PathPoint::Reached);
}

void PathMover::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, PathMover, path, speed, reverse, loop, smooth, turns, startWhenShown);
    members.Add("reached", &PathMover::Reached);
    members.Add("arrived", &PathMover::Arrived);
    members.Operation("Start", &PathMover::Start);
    members.Operation("Stop", &PathMover::Stop);
    members.Operation("Pause", &PathMover::Pause);
    members.Operation("Resume", &PathMover::Resume);
}

void PathMover::OnEnabled() {
    if (startWhenShown)
        Start();
}

// The positions are taken once, so children that move later don't bend the way until the next
// Start. The first point is reported by the next OnStep, not here.
void PathMover::Start() {
    std::vector<Vec3> places;
    for (size_t i = 0; path && i < path->ChildCount(); ++i)
        places.push_back(path->Child(i).Position());
    points = int(places.size());
    if (points < 2)
        return Stop();
    way = smooth ? Path::Through(places) : Path::Straight(places);
    walked = 0;
    next = 0;
    state = State::Moving;
    Place();
}

void PathMover::Stop() {
    state = State::Idle;
}

void PathMover::Pause() {
    if (state == State::Moving)
        state = State::Paused;
}

// Only a paused walk goes on; after Stop it takes a Start.
void PathMover::Resume() {
    if (state == State::Paused)
        state = State::Moving;
}

void PathMover::Place() {
    const float part = way.Length() == 0 ? 1 : walked / way.Length();
    GetObject().SetPosition(way.At(reverse ? 1 - part : part));
    if (!turns)
        return;
    const Vec3 ahead = way.DirectionAt(reverse ? 1 - part : part) * (reverse ? -1.0f : 1.0f);
    GetObject().SetAngle(std::atan2(ahead.y, ahead.x) / DEGREES);
}

// The point is looked up before Reached is raised, because a handler may change `path`.
void PathMover::Reach(int point) {
    Ref<PathPoint> there;
    if (path && point < int(path->ChildCount()))
        there = path->Child(size_t(point)).Get<PathPoint>();
    Reached(point);
    if (there)
        there->Reached();
}

/// Halts at each point that it comes to, so that whoever pauses it there finds it there.
void PathMover::OnStep() {
    float left = speed * App().clock.GameStep();
    // Zero is let in, so points at no distance are still reported when nothing is left to walk.
    while (state == State::Moving && left >= 0) {
        if (next == points) {
            Arrived();
            if (state != State::Moving || next != points)
                return; // stopped, or sent off anew
            // A round without length would use up nothing of `left`, and the loop would never end.
            if (!loop || way.Length() == 0)
                return Stop();
            walked = 0;
            next = 1; // the start was the end of the last round
        }
        const int point = reverse ? points - 1 - next : next;
        const float place = way.PlaceOfPoint(size_t(point));
        // Reversed on points at 0, 3 and 7, the second one reached is the middle: 4/7 of 7, so 4
        // from the start of the walk.
        const float ahead = (reverse ? 1 - place : place) * way.Length() - walked;
        if (ahead > left) {
            walked += left;
            return Place();
        }
        // Rounding can put a point slightly behind `walked`; that must not give distance back.
        left -= std::max(ahead, 0.0f);
        walked += std::max(ahead, 0.0f);
        // Counted before Reach, so that a handler's Start, which sets `next` to 0, isn't counted
        // on.
        ++next;
        Place();
        Reach(point);
    }
}

} // namespace orbrush
