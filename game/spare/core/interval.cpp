#include "game/spare/core/interval.h"

#include "engine/app/application.h"
#include "game/core/log.h"

#include <cmath>

namespace orbrush {

Interval::Interval(int start, int end) : start(start), end(end) {
    if (end < start)
        ZibLog::Error("Invalid interval: (" + std::to_string(start) + "," + std::to_string(end) + ")");
}

Interval::Interval(double start, double end)
    : Interval(int(std::nearbyint(start)), int(std::nearbyint(end))) {}

int Interval::PickRandom() const {
    return App().random.Range(start, end + 1);
}

} // namespace orbrush
