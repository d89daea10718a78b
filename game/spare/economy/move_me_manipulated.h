#pragma once

#include "engine/object/object.h"
#include "game/core/asset_bundle_manager.h"

#include <functional>

namespace orbrush {

class CanvasGroup;
class ZibAudioSource;

/// Fades in, flies to a place in a bow, and fades out there.
class MoveMeManipulated : public Component {
public:
    using Action = std::function<void()>;

    Ref<Object> destination;
    float travelTime = 1, delay = 0;
    ObjectTemplate toSpawn;          // an effect where it arrives
    Ref<ZibAudioSource> audioSource; // plays on arrival
    Vec3 manipulate;                 // bends the way: from where it comes to the destination
    float showTime = 0.4f, closeTime = 0.3f;
    bool destroyOnReach = true;
    bool autoShow = false; // flies as soon as it is seen

    /// The action runs once, also when the thing is taken away on its way.
    void Show(Action onComplete) { Show(destination->Position(), std::move(onComplete)); }
    void Show(Vec3 destinationPos, Action onComplete);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void Fly(Vec3 destinationPos);
    void Arrive();
    void Complete();
    Ref<CanvasGroup> cg; // beside it
    Action OnReachDestination;
};

} // namespace orbrush
