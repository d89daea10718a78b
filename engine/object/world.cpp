/*
 * Drives the open scenes through each frame and carries their components from creation to
 * destruction. Register puts a component that may run into the step lists it needs, Step walks
 * these with delayed calls and routines in between, and Unregister takes it out again. Destruction
 * is put off: what is condemned waits in lists until DestroyCondemned runs, at the end of Step or
 * when a scene closes. Hooks may add, disable or condemn things in the middle of a walk, which is
 * why many loops go by index, hold Refs or leave gaps.
 */
#include "engine/object/world.h"

#include "engine/object/component_type.h"
#include "engine/object/guard.h"

namespace orbrush {
namespace {

/// Calls a component's hook. One that throws is logged, and the game goes on.
template <class F> void Call(const Component& component, const char* hook, F call) {
    try {
        call();
    } catch (...) {
        LogCaught(component, hook);
    }
}

} // namespace

World::World(Clock& clock)
    : clock(clock), kept(std::make_unique<Scene>(*this, "Kept", -1)), activeScene(kept.get()) {}

World::~World() {
    Close();
}

void World::Close() {
    while (!scenes.empty())
        RemoveScene(*scenes.back());
    for (size_t i = kept->RootCount(); i-- > 0;)
        kept->Root(i).Destroy();
    DestroyCondemned();
    routines.clear(); // what they hold may still need the application
}

Scene& World::AddScene(std::string name, int buildIndex) {
    scenes.push_back(std::make_unique<Scene>(*this, std::move(name), buildIndex));
    // The first scene opened takes over from the kept one; later ones leave the active scene as it
    // is.
    if (activeScene == kept.get())
        activeScene = scenes.back().get();
    return *scenes.back();
}

void World::RemoveScene(Scene& scene) {
    for (size_t i = scene.RootCount(); i-- > 0;)
        scene.Root(i).Destroy();
    DestroyCondemned();
    std::erase_if(scenes, [&](auto& open) { return open.get() == &scene; });
    // The scene is already destroyed here, so only its address is compared. The scene opened last
    // takes over, or the kept one if none is left.
    if (activeScene == &scene)
        activeScene = scenes.empty() ? kept.get() : scenes.back().get();
}

void World::ForEachScene(const std::function<void(Scene&)>& visit) const {
    // By index, because a visit may open a scene and so move the vector's storage. The kept scene
    // comes last.
    for (size_t i = 0; i < scenes.size(); ++i)
        visit(*scenes[i]);
    visit(*kept);
}

int World::TreeIndexOf(const Object& object) {
    // Numbers everything anew only on the first question after a change. The count runs on across
    // scenes: if the first uses 0 to 2, the next begins at 3.
    if (treeChanged) {
        int next = 0;
        ForEachScene([&](Scene& scene) {
            scene.root->Walk(false, [&](const Object& each) {
                each.treeIndex = next++;
                return true;
            });
        });
        treeChanged = false;
    }
    return object.treeIndex;
}

// --- The life of components

void World::Register(Component& component) {
    // The phase changes before the hook runs, so registering again from inside OnCreated doesn't
    // call it twice.
    if (component.phase == Component::Phase::New) {
        component.phase = Component::Phase::Created;
        Call(component, "OnCreated", [&] { component.OnCreated(); });
    }
    // Tested after OnCreated, which may itself have disabled or condemned the component.
    if (!component.enabled || component.running || !component.object->activeInTree || component.condemned)
        return;
    // Set before OnEnabled, so that a nested Register returns above and the component enters each
    // list once.
    component.running = true;
    if (component.type->fixedStep)
        steps[FIXED].push_back(&component);
    if (component.type->step)
        steps[FRAME].push_back(&component);
    if (component.type->lateStep)
        steps[LATE].push_back(&component);
    if (!component.started)
        fresh.push_back(&component);
    Call(component, "OnEnabled", [&] { component.OnEnabled(); });
}

void World::Unregister(Component& component) {
    if (!component.running)
        return;
    component.running = false;
    for (auto& list : steps)
        for (Component*& entry : list)
            if (entry == &component) {
                // Erasing would shift the entries under a RunStep that is walking this list. The
                // null is skipped there, and DestroyCondemned closes the gap.
                entry = nullptr;
                gaps = true;
            }
    Call(component, "OnDisabled", [&] { component.OnDisabled(); });
}

void World::StartNew() {
    // The size is read anew each round: what an OnStarted adds is started in this same pass.
    for (size_t i = 0; i < fresh.size(); ++i) {
        Component* component = fresh[i].Get();
        // A component switched off and on before its start is listed twice; the second entry finds
        // it started.
        if (!component || component->started || !component->running)
            continue;
        component->started = true;
        Call(*component, "OnStarted", [&] { component->OnStarted(); });
    }
    fresh.clear();
}

void World::RunStep(StepKind kind) {
    // Runs before each kind of step, so a component added during OnStep is started in time for
    // OnLateStep in the same frame.
    StartNew();
    static constexpr const char* NAMES[] = {"OnFixedStep", "OnStep", "OnLateStep"};
    auto& list = steps[kind];
    const size_t count = list.size(); // what is added on the way has not started yet
    for (size_t i = 0; i < count; ++i) {
        if (Component* component = list[i])
            Call(*component, NAMES[kind], [&] {
                kind == FIXED   ? component->OnFixedStep()
                : kind == FRAME ? component->OnStep()
                                : component->OnLateStep();
            });
    }
}

void World::Step(const std::function<void()>& tweens) {
    RunStep(FIXED);
    RunStep(FRAME);
    RunDelays();
    RunRoutines(false);
    if (tweens)
        tweens();
    RunStep(LATE);
    RunRoutines(true);
    DestroyCondemned();
}

// --- The end of objects

void World::Condemn(Object& object, float seconds) {
    // With 2 seconds at game time 10, the object goes in the first DestroyCondemned at game time
    // 12 or later. Zero or less means the next DestroyCondemned.
    if (seconds > 0)
        condemnedLater.emplace_back(&object, clock.gameTime + seconds);
    else
        condemned.push_back(&object);
}

void World::DestroyCondemned() {
    // The test also does the moving: entries that are due go over to condemned, and those whose
    // object is already gone are just dropped.
    std::erase_if(condemnedLater, [&](auto& entry) {
        if (entry.first && entry.second <= clock.gameTime)
            condemned.push_back(entry.first);
        return !entry.first || entry.second <= clock.gameTime;
    });
    // What is destroyed may destroy more on its way out.
    for (size_t i = 0; i < condemned.size(); ++i) {
        // An object condemned twice reads as null the second time.
        Object* object = condemned[i].Get();
        if (!object)
            continue;
        object->condemned = true;
        object->UpdateActive();
        // Only components that had OnCreated hear OnDestroyed. The object leaves the tree after
        // the last of these hooks, so they can still reach their neighbours.
        for (auto& component : object->GetAllBelow<Component>(true))
            if (component && component->phase == Component::Phase::Created) {
                component->phase = Component::Phase::Destroyed;
                Call(*component, "OnDestroyed", [&] { component->OnDestroyed(); });
            }
        treeChanged = true;
        object->Detach().reset();
    }
    condemned.clear();
    // Comes after the objects, so that components which went with their object read as null here.
    for (size_t i = 0; i < condemnedComponents.size(); ++i) {
        Component* component = condemnedComponents[i].Get();
        if (!component)
            continue;
        Unregister(*component);
        StopRoutines(*component);
        if (component->phase == Component::Phase::Created)
            Call(*component, "OnDestroyed", [&] { component->OnDestroyed(); });
        std::erase_if(component->object->components, [&](auto& each) { return each.get() == component; });
    }
    condemnedComponents.clear();
    if (gaps)
        for (auto& list : steps)
            std::erase(list, nullptr);
    gaps = false;
}

// --- Notices

void World::TellAll(const char* hook, const std::function<void(Component&)>& call, bool withInactive) {
    // The list of Refs is complete before the first hook runs, so each one is tested again just
    // before its call.
    for (Ref<Component>& component : FindAll<Component>(withInactive))
        if (component && (withInactive ? component->phase == Component::Phase::Created : component->running))
            Call(*component, hook, [&] { call(*component); });
}

void World::Pause(bool paused) {
    TellAll("OnPause", [&](Component& component) { component.OnPause(paused); });
}
void World::Quit() {
    TellAll("OnQuit", [](Component& component) { component.OnQuit(); });
}
void World::LowMemory() {
    TellAll("OnLowMemory", [](Component& component) { component.OnLowMemory(); });
}

void World::ScreenResized() {
    TellAll(
        "OnScreenResized", [](Component& component) { component.OnScreenResized(); }, true);
}

// --- Routines and delays

RoutineHandle World::StartRoutine(Component& owner, Routine routine) {
    auto running = std::make_shared<RunningRoutine>();
    Routine::Handle handle = routine.Release();
    // From here the RunningRoutine owns the coroutine frame and destroys it in its destructor.
    running->outermost = running->current = handle;
    running->object = &owner.GetObject();
    running->owner = Ref<Component>(&owner).Id();
    handle.promise().running = running.get();
    if (!owner.GetObject().IsActiveInTree()) {
        running->stopped = true; // nothing would ever go on with it
        return RoutineHandle(running);
    }
    // Listed before its first run, which lasts until the first wait, so that StopRoutines called
    // from inside finds it.
    routines.push_back(running);
    Resume(running);
    return RoutineHandle(running);
}

void World::Resume(const std::shared_ptr<RunningRoutine>& routine) {
    // While this is set, RunRoutines neither resumes the routine again nor drops it from the list.
    routine->resuming = true;
    routine->current.resume();
    routine->resuming = false;
    if (!routine->done)
        return;
    // An error in an inner routine is rethrown into its caller; one that gets out of the outermost
    // ends here.
    auto ended = std::coroutine_handle<Routine::promise_type>::from_address(routine->outermost.address());
    if (ended.promise().error)
        Guarded("a routine of " + (routine->object ? routine->object->Path() : "a destroyed object"),
                [&] { std::rethrow_exception(ended.promise().error); });
}

void World::RunRoutines(bool endOfFrame) {
    // Routines started during this pass lie beyond the count and have already run to their first
    // wait.
    const size_t count = routines.size();
    for (size_t i = 0; i < count; ++i) {
        std::shared_ptr<RunningRoutine> routine = routines[i];
        if (routine->stopped || routine->done || routine->resuming ||
            (routine->wait == WaitKind::EndOfFrame) != endOfFrame)
            continue;
        bool due = true;
        // Sums of frame times fall slightly short: ten steps of 0.1 give 0.9999999999999999, which
        // the slack lets pass for 1.
        if (routine->wait == WaitKind::Seconds)
            due = clock.gameTime >= routine->waitUntil - 1e-9;
        else if (routine->wait == WaitKind::RealSeconds)
            due = clock.realTime >= routine->waitUntil - 1e-9;
        else if (routine->wait == WaitKind::Condition &&
                 !Guarded("a condition that a routine waits for", [&] { due = routine->condition(); }))
            routine->stopped = true;
        if (due && !routine->stopped)
            Resume(routine);
    }
    // A coroutine frame lives on after this for as long as a RoutineHandle shares it.
    std::erase_if(routines, [](auto& routine) {
        return !routine->resuming && (routine->stopped || routine->done || !routine->object);
    });
}

void World::StopRoutines(Component& owner) {
    const uint64_t id = Ref<Component>(&owner).Id();
    for (auto& routine : routines)
        if (routine->owner == id)
            routine->stopped = true;
}

void World::StopRoutinesOf(const Object& object) {
    for (auto& routine : routines)
        if (routine->object == &object)
            routine->stopped = true;
}

void World::Delay(Component& owner, double seconds, std::function<void()> call) {
    delays.push_back({&owner, clock.gameTime + seconds, nextDelay++, std::move(call)});
}

void World::CancelDelays(Component& owner) {
    std::erase_if(delays, [&](auto& delay) { return delay.owner == &owner; });
}

// One by one, since each call may cancel the next.
void World::RunDelays() {
    // Calls that are added during this pass get numbers from here on and wait for the next one.
    // Otherwise a call that delays itself by 0 seconds would keep the loop going forever.
    const uint64_t end = nextDelay;
    while (true) {
        auto next = delays.end();
        // Finds the earliest due call; on a tie the one added first wins. Dues of 3, 2 and 2 run
        // as second, third, first.
        for (auto delay = delays.begin(); delay != delays.end(); ++delay)
            if (delay->number < end && delay->due <= clock.gameTime + 1e-9 &&
                (next == delays.end() || delay->due < next->due))
                next = delay;
        if (next == delays.end())
            return;
        // Taken out before it is called, since the call may add or cancel delays and so move the
        // list.
        Delayed delay = std::move(*next);
        delays.erase(next);
        if (delay.owner)
            Guarded("a delayed call of " + delay.owner->GetObject().Path(), delay.call);
    }
}

} // namespace orbrush
