#pragma once

#include "engine/object/ref.h"

#include <coroutine>
#include <functional>
#include <string>
#include <type_traits>
#include <vector>

namespace orbrush {

class Members;
class Object;
class Routine;
class RoutineHandle;
struct ComponentType;

/// What an object can do. Override the hooks you need; they are called in this order:
/// created, enabled, started (before its first frame), then fixed step, step and late step in each frame,
/// disabled, destroyed. "Created" and "enabled" run inside the call that adds or copies the component, as
/// soon as its object is active; a hook that throws is logged, and the game goes on.
class Component : public Tracked {
public:
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void OnStarted() {}
    virtual void OnFixedStep() {}
    virtual void OnStep() {}
    virtual void OnLateStep() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}

    virtual void OnPause(bool paused) {} // the window is left or minimised, and back
    virtual void OnQuit() {}
    virtual void OnScreenResized() {} // the game's picture has another size or shape, also while inactive
    virtual void OnLowMemory() {}
    virtual void OnRectChanged() {} // the size of the object's rectangle is another
    /// After a template, a copy or the inspector wrote to the described members.
    virtual void OnMembersChanged() {}

    static void Describe(Members& members);

    /// The object that it sits on. Throws when the component has none any more.
    Object& GetObject() const;
    Object& operator*() const { return GetObject(); }

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool on);
    bool IsActiveAndEnabled() const;

    /// Runs up to the first wait at once, the rest frame by frame, until it ends or its object does.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutines();
    /// Calls once after that many seconds of game time, unless the component is gone by then.
    void Delay(float seconds, std::function<void()> call);
    void CancelDelays();

    const ComponentType& GetType() const { return *type; }
    /// This component as a T, or null when it is none: a dynamic_cast that each kind of component pays once.
    template <class T> T* As() {
        static std::vector<signed char> known; // 1: is a T, -1: is none
        const size_t kind = size_t(KindNumber());
        if (kind >= known.size())
            known.resize(kind + 1);
        if (known[kind] == 0)
            known[kind] = dynamic_cast<T*>(this) ? 1 : -1;
        if (known[kind] < 0)
            return nullptr;
        if constexpr (std::is_base_of_v<Component, T>)
            return static_cast<T*>(this);
        else
            return dynamic_cast<T*>(this);
    }
    template <class T> const T* As() const { return const_cast<Component*>(this)->As<T>(); }

protected:
    Component() = default;

private:
    int KindNumber() const;
    friend class Object;
    friend class World;
    friend struct Copier;
    enum class Phase : unsigned char { New, Created, Destroyed };

    Object* object = nullptr;
    const ComponentType* type = nullptr;
    Phase phase = Phase::New;
    bool enabled = true;
    bool running = false; // between enabled and disabled
    bool started = false;
    bool condemned = false; // goes at the end of this frame
};

} // namespace orbrush
