#pragma once

#include "game/core/time/unbiased_time.h"
#include "game/events/live_ops/live_ops_manager.h"
#include "game/events/love_tale/love_tale_model.h"
#include "game/map/room/top_map_events.h"

#include <algorithm>

namespace orbrush {

/// More of LiveOpsManager.
struct SpareLiveOps {
    /// Also when there is nothing to rate.
    static bool IsCurrentEventRated();
    static void SetCurrentEventRating(bool isRated);
    static bool IsCrownIntroShown();
    static void SetCrownIntroShown(bool value);
};

/// More of LoveTaleModel and TopMapEvents.
struct SpareEvents {
    static int GetPendingLifes(const LoveTaleModel& model) {
        return std::clamp(model.totalPendingLife, 0, LoveTaleModel::MAX_LIFES);
    }
    /// Of the event in the map's slot.
    static TimeSpan GetTimeRemaining() {
        const MapEvents::MapEventsData& data = MapEvents::TopMapEvents::Instance()->mapEventsData;
        return data.IsLive() ? data.eventEndTime - ZibUnbiasedTime::UtcNow() : TimeSpan();
    }
};

} // namespace orbrush
