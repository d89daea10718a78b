#pragma once

#include "engine/object/object.h"

#include <vector>

namespace orbrush {

class LineRenderer;

/// A line that hangs on a root and trails behind as that moves and wiggles.
class TentacleLine : public Component {
public:
    int length = 10; // points
    Ref<LineRenderer> lineRend;
    Ref<Object> targetDir;                       // the root; it grows to the right of it
    float targetDist = 0.1f;                     // between the points
    float smoothSpeed = 0.05f;                   // seconds by which a point lags
    float wiggleSpeed = 4, wiggleMagnitude = 20; // degrees
    Ref<Object> wiggleDir;

    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

protected:
    /// Where a point belongs beside the one before it, and how much it lags.
    virtual Vec2 GoalOf(size_t point) const = 0;
    virtual float SmoothTimeOf(size_t point) const { return smoothSpeed; }

    std::vector<Vec2> segmentPoses;

private:
    std::vector<Vec2> segmentV;
};

/// Stays straight, each point a little slower than the one before.
class Tentacle final : public TentacleLine {
public:
    float trailSpeed = 350;
    static void Describe(Members& members);

protected:
    Vec2 GoalOf(size_t point) const override;
    float SmoothTimeOf(size_t point) const override;
};

/// Follows like a rope.
class Tentacle2 final : public TentacleLine {
protected:
    Vec2 GoalOf(size_t point) const override;
};

} // namespace orbrush
