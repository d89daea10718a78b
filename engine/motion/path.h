#pragma once

#include "engine/base/vector.h"

#include <vector>

namespace orbrush {

/// A way through space that is walked at an even pace, however it bends.
class Path {
public:
    Path() = default;
    /// A way that leads straight from point to point.
    static Path Straight(const std::vector<Vec3>& points);
    /// A smooth line through all points.
    static Path Through(const std::vector<Vec3>& points);
    /// Leaves `from` towards the first control point and comes to `to` from the second.
    static Path Bezier(Vec3 from, Vec3 control1, Vec3 control2, Vec3 to);

    /// 0 is the start, 1 the end; beyond them it goes on straight, for eases that swing past.
    Vec3 At(float t) const;
    Vec3 DirectionAt(float t) const; // of length 1
    float Length() const { return places.empty() ? 0 : places.back().distance; }
    /// How far along the way, from 0 to 1, a point of `Through` or `Straight` lies.
    float PlaceOfPoint(size_t index) const;

private:
    struct Place {
        Vec3 point;
        float distance = 0; // from the start
    };
    void Add(Vec3 point);
    size_t StretchAt(float distance) const;

    std::vector<Place> places;   // dense enough to pass for a curve
    std::vector<float> pointsAt; // distances of the points that it was made of
};

} // namespace orbrush
