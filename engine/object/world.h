#pragma once

#include "engine/app/clock.h"
#include "engine/object/routine.h"
#include "engine/object/scene.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace orbrush {

/// All scenes that are open, and what happens in them in one step.
class World {
public:
    explicit World(Clock& clock);
    ~World();
    /// Ends everything, with all callbacks.
    void Close();
    Clock& clock;

    Scene& AddScene(std::string name, int buildIndex = -1);
    /// Closes a scene at once, with all callbacks. Objects that were kept across scenes live on.
    void RemoveScene(Scene& scene);
    const std::vector<std::unique_ptr<Scene>>& Scenes() const { return scenes; }
    /// The scene of all objects that are kept across scenes.
    Scene& Kept() { return *kept; }
    Scene& ActiveScene() const { return *activeScene; }
    void SetActiveScene(Scene& scene) { activeScene = &scene; }

    /// The first active component of a type.
    template <class T> Ref<T> Find(bool withInactive = false) const {
        for (auto& scene : scenes)
            if (Ref<T> found = scene->Find<T>(withInactive))
                return found;
        return kept->Find<T>(withInactive);
    }
    template <class T> std::vector<Ref<T>> FindAll(bool withInactive = false) const {
        std::vector<Ref<T>> all;
        ForEachScene([&](Scene& scene) {
            for (auto& found : scene.root->GetAllBelow<T>(withInactive))
                all.push_back(found);
        });
        return all;
    }
    void ForEachScene(const std::function<void(Scene&)>& visit) const;

    /// One frame: fixed step, step, routines, `tweens`, late step, ends of frame, destruction.
    void Step(const std::function<void()>& tweens = nullptr);
    void DestroyCondemned();

    void Pause(bool paused);
    void Quit();
    void LowMemory();
    void ScreenResized();

    RoutineHandle StartRoutine(Component& owner, Routine routine);
    void StopRoutines(Component& owner);
    void Delay(Component& owner, double seconds, std::function<void()> call);
    void CancelDelays(Component& owner);

    int TreeIndexOf(const Object& object);

private:
    friend class Object;
    friend class Component;
    friend class Scene;

    enum StepKind { FIXED, FRAME, LATE };
    struct Delayed {
        Ref<Component> owner;
        double due;
        uint64_t number;
        std::function<void()> call;
    };

    void Register(Component& component);
    void Unregister(Component& component);
    void RunStep(StepKind kind);
    void StartNew();
    void RunRoutines(bool endOfFrame);
    void Resume(const std::shared_ptr<RunningRoutine>& routine);
    void StopRoutinesOf(const Object& object);
    void RunDelays();
    void Condemn(Object& object, float seconds);
    void TellAll(const char* hook, const std::function<void(Component&)>& call, bool withInactive = false);

    std::vector<std::unique_ptr<Scene>> scenes;
    std::unique_ptr<Scene> kept;
    Scene* activeScene = nullptr;

    std::vector<Component*> steps[3];  // a null is one that went; the gaps close at the frame's end
    std::vector<Ref<Component>> fresh; // not started yet
    std::vector<std::shared_ptr<RunningRoutine>> routines;
    std::vector<Delayed> delays;
    uint64_t nextDelay = 0;
    std::vector<std::pair<Ref<Object>, double>> condemnedLater;
    std::vector<Ref<Object>> condemned;
    std::vector<Ref<Component>> condemnedComponents;
    bool treeChanged = true;
    bool gaps = false;
};

} // namespace orbrush
