/*
 * Starts tweens and adjusts them while they run. Each method of Tween picks a Change, which knows
 * how to set a value for a given part of the way, and Start wraps it in a RunningTween that the
 * application's list takes over. Getters and setters are plain functions, so a few kinds of Change
 * serve position, scale, angles, color and alpha. The TweenHandle that comes back finds its tween
 * by id at each call, so settings made after the tween is gone have no effect.
 */
#include "engine/motion/tween.h"

#include "engine/app/application.h"
#include "engine/draw/canvas.h"
#include "engine/draw/graphic.h"
#include "engine/motion/path.h"
#include "engine/motion/running_tween.h"

namespace orbrush {
namespace {

// Gives the two ends exactly, where Lerp might miss them by rounding. Other parts, also those
// below 0 or above 1, go to Lerp.
template <class V> V Between(const V& from, const V& to, float part) {
    return part == 1 ? to : part == 0 ? from : Lerp(from, to, part);
}

// Knows both ends from the start and leaves the object alone; the value goes to the caller's
// function.
template <class V> class ValueChange final : public Change {
public:
    ValueChange(V from, V to, std::function<void(V)> update)
        : from(from), to(to), update(std::move(update)) {}
    void Apply(Object*, float part) override { update(Between(from, to, part)); }

private:
    V from, to;
    std::function<void(V)> update;
};

/// From what the object has to a new value.
template <class V> class MemberChange final : public Change {
public:
    using Get = V (*)(const Object&);
    using Set = void (*)(Object&, V);
    MemberChange(V to, Get get, Set set) : to(to), get(get), set(set) {}
    // The start is read here and not in the constructor, so whatever has moved the object in
    // between is taken into account.
    void Begin(Object* object) override { from = get(*object); }
    void Apply(Object* object, float part) override { set(*object, Between(from, to, part)); }

private:
    V from{}, to;
    Get get;
    Set set;
};

/// One axis alone, so that another tween can have the others.
class AxisChange final : public Change {
public:
    using Get = Vec3 (*)(const Object&);
    using Set = void (*)(Object&, Vec3);
    AxisChange(Axis axis, float to, Get get, Set set) : axis(axis), to(to), get(get), set(set) {}
    void Begin(Object* object) override {
        Vec3 now = get(*object);
        from = Part(now);
    }
    void Apply(Object* object, float part) override {
        // Reads the whole vector again each time and replaces one part. With x halfway from 0 to
        // 10 while another tween has brought y to 7, the result is (5, 7) and y isn't set back.
        Vec3 now = get(*object);
        Part(now) = Between(from, to, part);
        set(*object, now);
    }

private:
    // Returns a reference into the vector it is given, so that Begin can read through it and Apply
    // can write.
    float& Part(Vec3& vector) const {
        return axis == Axis::X ? vector.x : axis == Axis::Y ? vector.y : vector.z;
    }
    Axis axis;
    float from = 0, to;
    Get get;
    Set set;
};

// Takes the place from the path alone, so it notes no start: the object goes to the path wherever
// it stood before. It holds a path of its own.
class PathChange final : public Change {
public:
    using Set = void (*)(Object&, Vec3);
    PathChange(const Path& path, Set set) : path(path), set(set) {}
    void Apply(Object* object, float part) override { set(*object, path.At(part)); }

private:
    Path path;
    Set set;
};

// Does nothing on the way and calls at the end, which makes a tween's length a waiting time.
class CallChange final : public Change {
public:
    explicit CallChange(std::function<void()> call) : call(std::move(call)) {}
    void End() override { call(); }

private:
    std::function<void()> call;
};

Vec3 GetPosition(const Object& object) {
    return object.Position();
}
void SetPosition(Object& object, Vec3 to) {
    object.SetPosition(to);
}
Vec3 GetLocal(const Object& object) {
    return object.LocalPosition();
}
void SetLocal(Object& object, Vec3 to) {
    object.SetLocalPosition(to);
}
// Handled as a Vec3 so that the same changes serve here too; the setter drops z again, so a tween
// of that axis moves nothing.
Vec3 GetAnchored(const Object& object) {
    return object.AnchoredPosition();
}
void SetAnchored(Object& object, Vec3 to) {
    object.SetAnchoredPosition(to.XY());
}
Vec3 GetScale(const Object& object) {
    return object.LocalScale();
}
void SetScale(Object& object, Vec3 to) {
    object.SetLocalScale(to);
}
Vec3 GetAngles(const Object& object) {
    return object.LocalAngles();
}
void SetAngles(Object& object, Vec3 to) {
    object.SetLocalAngles(to);
}

// The object must have a Graphic, as the result is used without a test. Color tweens always come
// here, alpha tweens only when there is no CanvasGroup.
Graphic& GraphicOf(const Object& object) {
    return *object.Get<Graphic>();
}
Color GetColor(const Object& object) {
    return GraphicOf(object).color;
}
void SetColor(Object& object, Color to) {
    GraphicOf(object).color = to;
}
float GetAlpha(const Object& object) {
    Ref<CanvasGroup> group = object.Get<CanvasGroup>();
    return group ? group->alpha : GraphicOf(object).color.a;
}
// Chooses as GetAlpha does, the group before the graphic, so that the start value and the changes
// belong to the same thing.
void SetAlpha(Object& object, float to) {
    Ref<CanvasGroup> group = object.Get<CanvasGroup>();
    (group ? group->alpha : GraphicOf(object).color.a) = to;
}

} // namespace

// The owner is the object itself here; below it is the component, though the object that moves is
// the component's.
Tween::Tween(Object& object) : object(&object), owner(&object) {}
Tween::Tween(Component* component) : object(&component->GetObject()), owner(component) {}

// All the methods below end here. Ease, delay and repeats keep the defaults of RunningTween until
// the handle changes them.
TweenHandle Tween::Start(std::unique_ptr<Change> change, float seconds) {
    auto tween = std::make_unique<RunningTween>();
    tween->object = object;
    tween->owner = owner;
    // Notes at the start whether there was an owner at all, apart from what `owner` holds later.
    tween->bound = owner != nullptr;
    tween->change = std::move(change);
    tween->seconds = seconds;
    return TweenHandle(App().tweens.Add(std::move(tween)));
}

TweenHandle Tween::Value(float from, float to, float seconds, std::function<void(float)> update) {
    return Start(std::make_unique<ValueChange<float>>(from, to, std::move(update)), seconds);
}
TweenHandle Tween::Value(Vec2 from, Vec2 to, float seconds, std::function<void(Vec2)> update) {
    return Start(std::make_unique<ValueChange<Vec2>>(from, to, std::move(update)), seconds);
}

TweenHandle Tween::Move(Vec3 to, float seconds) {
    return Start(std::make_unique<MemberChange<Vec3>>(to, GetPosition, SetPosition), seconds);
}
TweenHandle Tween::Move(Axis axis, float to, float seconds) {
    return Start(std::make_unique<AxisChange>(axis, to, GetPosition, SetPosition), seconds);
}
TweenHandle Tween::Move(const Path& path, float seconds) {
    return Start(std::make_unique<PathChange>(path, SetPosition), seconds);
}
TweenHandle Tween::MoveLocal(Vec3 to, float seconds) {
    return Start(std::make_unique<MemberChange<Vec3>>(to, GetLocal, SetLocal), seconds);
}
TweenHandle Tween::MoveLocal(Axis axis, float to, float seconds) {
    return Start(std::make_unique<AxisChange>(axis, to, GetLocal, SetLocal), seconds);
}
TweenHandle Tween::MoveLocal(const Path& path, float seconds) {
    return Start(std::make_unique<PathChange>(path, SetLocal), seconds);
}
TweenHandle Tween::MoveAnchored(Vec2 to, float seconds) {
    return Start(std::make_unique<MemberChange<Vec3>>(Vec3(to), GetAnchored, SetAnchored), seconds);
}
TweenHandle Tween::MoveAnchored(Axis axis, float to, float seconds) {
    return Start(std::make_unique<AxisChange>(axis, to, GetAnchored, SetAnchored), seconds);
}
TweenHandle Tween::Scale(Vec3 to, float seconds) {
    return Start(std::make_unique<MemberChange<Vec3>>(to, GetScale, SetScale), seconds);
}
TweenHandle Tween::Scale(Axis axis, float to, float seconds) {
    return Start(std::make_unique<AxisChange>(axis, to, GetScale, SetScale), seconds);
}
// Turns about z alone and leaves the other two angles to other tweens. Angles are plain numbers on
// the way: from 350 to 10 it goes back through 180, not on through 360.
TweenHandle Tween::Rotate(float toDegrees, float seconds) {
    return Start(std::make_unique<AxisChange>(Axis::Z, toDegrees, GetAngles, SetAngles), seconds);
}
// Sets all three angles at each step, so it can't share them with a tween of one axis.
TweenHandle Tween::Rotate(Vec3 toAngles, float seconds) {
    return Start(std::make_unique<MemberChange<Vec3>>(toAngles, GetAngles, SetAngles), seconds);
}

TweenHandle Tween::Alpha(float to, float seconds) {
    return Start(std::make_unique<MemberChange<float>>(to, GetAlpha, SetAlpha), seconds);
}
TweenHandle Tween::ChangeColor(Color to, float seconds) {
    return Start(std::make_unique<MemberChange<Color>>(to, GetColor, SetColor), seconds);
}

TweenHandle Tween::After(float seconds, std::function<void()> call) {
    return Start(std::make_unique<CallChange>(std::move(call)), seconds);
}

// --- What was started

RunningTween* TweenHandle::Running() const {
    // Null once the tween is no longer in the list. The setters then do nothing but still return
    // the handle, so a chain of calls goes through.
    return App().tweens.Find(id);
}

TweenHandle& TweenHandle::SetEase(const Curve& ease) {
    if (RunningTween* tween = Running())
        tween->ease = ease;
    return *this;
}
TweenHandle& TweenHandle::SetDelay(float seconds) {
    if (RunningTween* tween = Running())
        tween->delay = seconds;
    return *this;
}
TweenHandle& TweenHandle::SetRealTime(bool on) {
    if (RunningTween* tween = Running()) {
        // Must be set before Now is asked, which picks the clock by the tween. The start has to be
        // taken from the new clock: with game time at 12 and real time at 300, the old start would
        // make 288 seconds seem gone. Time already run is thereby forgotten.
        tween->realTime = on;
        tween->start = App().tweens.Now(*tween);
    }
    return *this;
}
TweenHandle& TweenHandle::SetRepeat(int times) {
    if (RunningTween* tween = Running())
        tween->passes = times;
    return *this;
}
// Shares `passes` with SetRepeat, so the later call decides the number. SetRepeat leaves the
// direction alone: SetPingPong(4) and then SetRepeat(2) makes two passes, still to and fro.
TweenHandle& TweenHandle::SetPingPong(int times) {
    if (RunningTween* tween = Running()) {
        tween->passes = times;
        tween->pingPong = true;
    }
    return *this;
}
// There is room for one function of each kind; a second call replaces the first.
TweenHandle& TweenHandle::OnStart(std::function<void()> call) {
    if (RunningTween* tween = Running())
        tween->onStart = std::move(call);
    return *this;
}
TweenHandle& TweenHandle::OnUpdate(std::function<void(float)> call) {
    if (RunningTween* tween = Running())
        tween->onUpdate = std::move(call);
    return *this;
}
TweenHandle& TweenHandle::OnComplete(std::function<void()> call) {
    if (RunningTween* tween = Running())
        tween->onComplete = std::move(call);
    return *this;
}

bool TweenHandle::IsRunning() const {
    return Running() != nullptr;
}
void TweenHandle::Cancel() {
    App().tweens.Cancel(id);
}

} // namespace orbrush
