#pragma once

#include "engine/motion/curve.h"
#include "engine/object/event.h"
#include "game/ui/tweens/tween_timer.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

/// The pace on one stretch of a path, for each axis: so a thrown thing flies an arc. In templates "linear,
/// out-quad", or one curve for all three.
struct TweenCurve {
    Curve x, y, z;
    bool operator==(const TweenCurve&) const = default;
};
bool ParseText(TweenCurve& curve, std::string_view text, std::string& problem);
std::string FormatText(const TweenCurve& curve);

/// Moves its object along waypoints, each stretch with its own share of the time and its own pace.
class _TweenPosition final : public Component {
public:
    using PointReached = std::function<void(int)>;
    using Complete = std::function<void()>;

    std::vector<Vec3> waypoints;
    // One for each stretch. What is missing is straight, and shares the time evenly.
    std::vector<TweenCurve> tweenCurves;
    std::vector<float> durations; // parts of the whole, in the order in which they are flown
    float totalDuration = 1;
    bool deactiveOnEnd = false;
    bool useLocalPosition = false;
    Event<int> onReachWaypoint; // the number of the waypoint that it now flies to
    Event<> onTweenComplete;

    /// Flies along points of its own; the callbacks belong to this run alone.
    void Tween(std::vector<Vec3> pointsToTravel, bool reverse, float seconds, PointReached onReachPoint,
               Complete onComplete = nullptr);
    void Tween(std::vector<Vec3> pointsToTravel, bool reverse, float seconds, Complete onComplete) {
        Tween(std::move(pointsToTravel), reverse, seconds, PointReached(), std::move(onComplete));
    }
    void Tween(bool reverse, float seconds, Complete onComplete) {
        Tween(waypoints, reverse, seconds, PointReached(), std::move(onComplete));
    }
    void Tween(bool reverse) { Tween(reverse, totalDuration, nullptr); }
    bool IsTweening() const { return isTweening; }

    void OnStep() override;
    static void Describe(Members& members);

private:
    void SetFinalPosition(Vec3 position);
    void StartStretch();
    void End();
    const TweenCurve& CurveOfStretch() const;
    float ShareOfStretch() const;

    int currentWaypoint = 0; // that it flies to
    int tweenDirection = 1;
    size_t durationIndex = 0;
    Vec3 startPostion;
    TweenTimer timer;
    bool isTweening = false;
    PointReached reached;
    Complete complete;
};

} // namespace orbrush
