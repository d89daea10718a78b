/*
 * Turns points or control points into a chain of short straight stretches, each place stored with
 * its distance from the start. The builders fill the chain through Add, and the lookups turn a
 * share of the whole length back into a stretch by binary search. This keeps the pace even where
 * the bends' own parameter wouldn't.
 */
#include "engine/motion/path.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr int PIECES = 24; // of a bend, straight each

Vec3 BezierPoint(Vec3 a, Vec3 b, Vec3 c, Vec3 d, float t) {
    const float r = 1 - t;
    return a * (r * r * r) + b * (3 * r * r * t) + c * (3 * r * t * t) + d * (t * t * t);
}

} // namespace

// Each distance adds to the last one, so they never fall; the search in StretchAt relies on that.
void Path::Add(Vec3 point) {
    places.push_back({point, places.empty() ? 0 : Length() + (point - places.back().point).Length()});
}

Path Path::Straight(const std::vector<Vec3>& points) {
    Path path;
    for (Vec3 point : points) {
        path.Add(point);
        path.pointsAt.push_back(path.Length());
    }
    return path;
}

Path Path::Through(const std::vector<Vec3>& points) {
    if (points.size() < 3)
        return Straight(points);
    Path path;
    path.Add(points[0]);
    path.pointsAt.push_back(0);
    const size_t last = points.size() - 1;
    for (size_t i = 0; i < last; ++i) {
        // At each point the line runs as the one between its neighbours, a third of a stretch to both sides.
        const Vec3 from = points[i], to = points[i + 1];
        // The first and last point lack a neighbour and stand in for it themselves, so the line
        // starts and ends along its chord.
        const Vec3 leaving = to - points[i ? i - 1 : i], coming = points[std::min(i + 2, last)] - from;
        const float third = (to - from).Length() / 3;
        // Neighbours at the same place give no direction; the zero keeps the division out.
        auto reach = [&](Vec3 way) { return way * (way.Length() == 0 ? 0 : third / way.Length()); };
        // Starts at 1, since piece 0 would repeat the place that the last stretch ended on.
        for (int piece = 1; piece <= PIECES; ++piece)
            path.Add(BezierPoint(from, from + reach(leaving), to - reach(coming), to, float(piece) / PIECES));
        path.pointsAt.push_back(path.Length());
    }
    return path;
}

Path Path::Bezier(Vec3 from, Vec3 control1, Vec3 control2, Vec3 to) {
    Path path;
    for (int piece = 0; piece <= 2 * PIECES; ++piece)
        path.Add(BezierPoint(from, control1, control2, to, float(piece) / (2 * PIECES)));
    path.pointsAt = {0, path.Length()};
    return path;
}

/// The index of the place at which the stretch ends that holds a distance.
size_t Path::StretchAt(float distance) const {
    // Needs two places at least. With distances 0, 3 and 7, a wanted 3 gives index 2, while -1 is
    // held at 1 and 9 at 2, so that `end - 1` is a place too.
    auto end = std::upper_bound(places.begin(), places.end(), distance,
                                [](float wanted, const Place& place) { return wanted < place.distance; });
    return size_t(std::clamp(end - places.begin(), std::ptrdiff_t(1), std::ptrdiff_t(places.size()) - 1));
}

Vec3 Path::At(float t) const {
    if (places.size() < 2 || Length() == 0)
        return places.empty() ? Vec3() : places.back().point;
    if (t == 0 || t == 1)
        return t == 0 ? places.front().point : places.back().point;
    const float distance = t * Length();
    const size_t end = StretchAt(distance);
    const Place &from = places[end - 1], &to = places[end];
    const float length = to.distance - from.distance;
    // Beyond the ends the share leaves 0 to 1: with distances 0, 3 and 7, a `t` of 1.5 wants 10.5,
    // which is 1.875 of the last stretch.
    return length == 0 ? to.point : Lerp(from.point, to.point, (distance - from.distance) / length);
}

Vec3 Path::DirectionAt(float t) const {
    if (Length() == 0)
        return {1, 0, 0};
    const size_t end = StretchAt(Clamp(t, 0, 1) * Length());
    const Vec3 way = places[end].point - places[end - 1].point;
    return way.Length() == 0 ? Vec3(1, 0, 0) : way * (1 / way.Length());
}

float Path::PlaceOfPoint(size_t index) const {
    if (pointsAt.empty() || Length() == 0)
        return 0;
    return pointsAt[std::min(index, pointsAt.size() - 1)] / Length();
}

} // namespace orbrush
