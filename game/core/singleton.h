#pragma once

#include "engine/app/application.h"
#include "engine/object/component_type.h"
#include "game/core/updater.h"

/// Managers: exactly one component a type, reached from anywhere through Instance().
///
///     class GiftManager : public ZibSingleton<GiftManager> { ... };         // made when first asked for
///     class ZibToast    : public ZibSingletonSafe<ZibToast> { ... };        // must stand in an early scene
///     class MapUI       : public ZibSingletonScene<MapUI> { ... };          // must stand in its own scene
///     class Reachability: public ZibSingletonUpdater<Reachability> { ... }; // like the first, and ticked
///
/// Override Init to set up, Save to persist (the window is left, or the game ends), RefreshPause to look
/// again at what time has changed, AppIsQuiting for the last work; call the base's first. Whoever may run
/// while the game ends asks HasInstance() before Instance(), which then reads as none.
namespace orbrush {

/// What is remembered of a type besides the component itself. Belongs to the application.
struct SingletonState {
    Ref<Component> instance;
    bool isInited = false;
    bool isQuitting = false;
};

/// The parts that don't depend on the type.
class SingletonLife {
public:
    enum Kind { PERSISTENT, UPDATER, SAFE, SCENE };

    static SingletonState& StateOf(const void* key);
    static Component* Find(SingletonState& state, Kind kind, const ComponentType& type,
                           Component* (*search)());
    static bool Has(SingletonState& state, Kind kind, const ComponentType& type);
    /// False when another one is registered already and this one goes.
    static bool Register(SingletonState& state, Kind kind, Component& self);
    static void ComplainNotInited(Kind kind, const Component& self, const char* missing, const char* notice);
    static void NoteQuit(Kind kind, const Component& self);
};

template <class T> SingletonState& SingletonStateOf() {
    static char key; // a type's own, like the two below
    static SingletonState* state = nullptr;
    static int application = 0;
    if (application != App().number) {
        state = &SingletonLife::StateOf(&key);
        application = App().number;
    }
    return *state;
}

/// The base of all four; `Base` is Component or ZibUpdater.
template <class T, class Base, SingletonLife::Kind KIND> class SingletonBase : public Base {
public:
    /// Reads as none, with a logged error, when there is none to be had.
    static Ref<T> Instance() {
        SingletonState& state = SingletonStateOf<T>();
        Component* known = state.instance.Get();
        if (!known || state.isQuitting)
            known = SingletonLife::Find(state, KIND, ComponentTypeOf<T>(),
                                        []() -> Component* { return App().world.template Find<T>().Get(); });
        return static_cast<T*>(known);
    }
    /// Neither finds nor makes one.
    static bool HasInstance() {
        return SingletonLife::Has(SingletonStateOf<T>(), KIND, ComponentTypeOf<T>());
    }
    static bool IsInited() { return SingletonStateOf<T>().isInited; }
    bool IsMe() const { return SingletonStateOf<T>().instance == this; }

    virtual void Save() {}
    virtual void RefreshPause() {}
};

template <class T, class Base, SingletonLife::Kind KIND>
class ManagerBase : public SingletonBase<T, Base, KIND> {
public:
    virtual void Init() {}
    virtual void AppIsQuiting() {}

    void OnCreated() override {
        SingletonLife::Register(SingletonStateOf<T>(), KIND, *this);
        Init(); // a second one, too, before it goes
        SingletonStateOf<T>().isInited = true;
    }
    void OnPause(bool paused) override {
        if (!SingletonStateOf<T>().isInited)
            SingletonLife::ComplainNotInited(KIND, *this, paused ? "Save() called" : "RefreshPause()",
                                             "OnPause");
        else
            paused ? this->Save() : this->RefreshPause();
    }
    void OnQuit() override {
        SingletonState& state = SingletonStateOf<T>();
        SingletonLife::NoteQuit(KIND, *this);
        if (state.isQuitting)
            return;
        AppIsQuiting();
        state.isQuitting = true;
        if (state.isInited)
            this->Save();
    }
};

template <class T> using ZibSingleton = ManagerBase<T, Component, SingletonLife::PERSISTENT>;
template <class T> using ZibSingletonUpdater = ManagerBase<T, ZibUpdater, SingletonLife::UPDATER>;
template <class T> using ZibSingletonSafe = ManagerBase<T, Component, SingletonLife::SAFE>;

template <class T> class ZibSingletonScene : public SingletonBase<T, Component, SingletonLife::SCENE> {
public:
    void OnCreated() override { SingletonLife::Register(SingletonStateOf<T>(), SingletonLife::SCENE, *this); }
    void OnDestroyed() override { SaveOnce(); }
    void OnQuit() override { SaveOnce(); }
    void OnPause(bool paused) override { paused ? this->Save() : this->RefreshPause(); }

private:
    void SaveOnce() {
        if (!std::exchange(onDestroyed, true))
            this->Save();
    }
    bool onDestroyed = false;
};

} // namespace orbrush
