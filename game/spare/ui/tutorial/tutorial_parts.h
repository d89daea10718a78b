#pragma once

#include "engine/object/object.h"

namespace orbrush {

/// Keeps its object where a marker is.
class TutorialPostionSetter : public Component {
public:
    Ref<Object> newPos;
    void OnStep() override;
    static void Describe(Members& members);
};

/// Where the tutorial's highlight was last needed.
class TutorialOverlayPositioner : public Component {
public:
    Ref<Object> winePower;
    static Vec3& position();
    static void Describe(Members& members);
};

/// Stands on a circle around what it points at.
class PointingHand : public Component {
public:
    Ref<Object> center;
    /// In degrees, from the right upwards. Seen two frames later, when the layout has settled.
    void Set(float angle, float radius);
    static void Describe(Members& members);

private:
    Routine Place(float angle, float radius);
};

} // namespace orbrush
