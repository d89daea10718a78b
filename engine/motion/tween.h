#pragma once

#include "engine/base/color.h"
#include "engine/base/vector.h"
#include "engine/object/component.h"

#include <concepts>
#include <functional>
#include <memory>

/// Changes over time, in one line:
///
///     Tween(object).MoveLocal(to, 0.3f).SetEase(Ease::OutBack).OnComplete([=] { ... });
///     Tween(this).Value(0.0f, 1.0f, 0.5f, [=](float alpha) { ... }).SetRealTime();
///     Tween(this).After(2, [=] { ... });
///
/// A tween ends silently with the object or component that it was made for; switched off, it runs on. It
/// starts from what it finds when its delay is over. App().tweens cancels and asks by id or by object.
namespace orbrush {

class Change;
class Curve;
class Object;
class Path;
struct RunningTween;

enum class Axis : unsigned char { X, Y, Z };

/// A tween that was started. Its settings may be given in any order, in the frame in which it was made.
class TweenHandle {
public:
    TweenHandle() = default;
    explicit TweenHandle(int id) : id(id) {}
    int Id() const { return id; }

    /// An Ease, or a curve drawn by hand.
    TweenHandle& SetEase(const Curve& ease);
    TweenHandle& SetDelay(float seconds);
    /// By the clock that goes on while the game is stopped.
    TweenHandle& SetRealTime(bool on = true);
    /// How often it runs in all, each time from its beginning; -1 is without end.
    TweenHandle& SetRepeat(int times);
    /// It runs there and back, so many times; -1 is without end.
    TweenHandle& SetPingPong(int times = -1);

    TweenHandle& OnStart(std::function<void()> call); // when the delay is over
    TweenHandle&
    OnUpdate(std::function<void(float)> call); // after each change, with the eased part that is done
    TweenHandle& OnComplete(std::function<void()> call); // never after a cancel

    bool IsRunning() const;
    void Cancel();

private:
    RunningTween* Running() const;
    int id = 0;
};

/// Makes tweens for an object.
class Tween {
public:
    Tween() = default; // bound to nothing: for values and calls only
    Tween(Object& object);
    Tween(Object* object) : Tween(Ref<Object>(object)) {}
    Tween(const Ref<Object>& object) : Tween(*object) {}
    Tween(Component* component);
    template <class T>
    requires std::derived_from<T, Component> Tween(const Ref<T>& component)
        : Tween(static_cast<Component*>(&*component)) {}

    TweenHandle Value(float from, float to, float seconds, std::function<void(float)> update);
    TweenHandle Value(Vec2 from, Vec2 to, float seconds, std::function<void(Vec2)> update);

    TweenHandle Move(Vec3 to, float seconds); // in the world
    TweenHandle Move(Axis axis, float to, float seconds);
    TweenHandle Move(const Path& path, float seconds);
    TweenHandle MoveLocal(Vec3 to, float seconds);
    TweenHandle MoveLocal(Axis axis, float to, float seconds);
    TweenHandle MoveLocal(const Path& path, float seconds);
    TweenHandle MoveAnchored(Vec2 to, float seconds);
    TweenHandle MoveAnchored(Axis axis, float to, float seconds);

    TweenHandle Scale(Vec3 to, float seconds);
    TweenHandle Scale(float to, float seconds) { return Scale(Vec3(to, to, to), seconds); }
    TweenHandle Scale(Axis axis, float to, float seconds);
    TweenHandle Rotate(float toDegrees, float seconds); // in the plane, the way the numbers go
    TweenHandle Rotate(Vec3 toAngles, float seconds);

    /// Fades the object's canvas group, with all below, or else its own picture or text.
    TweenHandle Alpha(float to, float seconds);
    TweenHandle ChangeColor(Color to, float seconds);

    /// One call after some seconds; with SetRepeat one after each such while.
    TweenHandle After(float seconds, std::function<void()> call);

private:
    TweenHandle Start(std::unique_ptr<Change> change, float seconds);
    Ref<Object> object;
    Ref<Tracked> owner;
};

} // namespace orbrush
