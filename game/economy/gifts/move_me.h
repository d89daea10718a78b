#pragma once

#include "engine/draw/picture.h"
#include "engine/motion/curve.h"
#include "engine/object/object.h"
#include "game/core/asset_bundle_manager.h"

#include <functional>
#include <string>

namespace orbrush {

class CanvasGroup;
class ZibText;

/// A reward on its way to where the player sees what they own: it pops up, waits a moment and flies there,
/// and is given when it arrives.
class MoveMe : public Component {
public:
    using Action = std::function<void()>;
    static constexpr float GROW_TIME = 0.3f, EFFECT_TIME = 3; // seconds

    Ref<Object> destination;
    float maxSize = 150, minSize = 40; // scales, at its largest and when it rests or arrives
    float delay = 0;                   // before it flies
    float travelTime = 0.75f;
    Ref<ZibText> counter;
    ObjectTemplate toSpawn; // an effect where it arrives
    Curve moveType;
    bool autoShow = false; // flies as soon as it is seen
    float showTime = 0.5f; // for fading in

    /// In place of the one that its template has.
    void SetPicture(const Picture& picture);

    // unscaledTime: also while the game is stopped.
    void Show(int count, Action award, bool unscaledTime) {
        Show(std::to_string(count), std::move(award), unscaledTime);
    }
    void Show(const std::string& countStr, Action award, bool unscaledTime);
    /// By way of another place.
    void Show(const std::string& countStr, Vec3 secondaryPoint, float secondDuration, Action onReachSecond,
              Action award, bool unscaledTime);

    // The same in steps.
    void SetupItem(const std::string& countStr, Action award);
    void SetupItemInBurst(const std::string& countStr, Action award, bool unscaledTime, Action callback);
    void MoveItemToSecondaryPoint(Vec3 point, float duration, bool unscaledTime, Action callback,
                                  const Curve& ease = {});
    void MoveItemToDestination(bool unscaledTime);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    Vec3 ToParent(Vec3 place) const;
    void Arrive();
    Ref<CanvasGroup> cg; // beside it; only bursts need one
    Action toAward;      // once
};

/// Shows an effect for a while where something is.
void SpawnEffect(const ObjectTemplate& effect, const Object& place, float seconds);

} // namespace orbrush
