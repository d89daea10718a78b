/*
 * Reads and sets two marks in the live events' data: whether the current event was rated, and
 * whether the crown intro was shown. That data may be absent, so the readers have an answer for
 * that case and the setters then do nothing.
 */
#include "game/spare/events/spare_events.h"

namespace orbrush {
namespace {

/// Null when there is nothing to rate.
bool* Rating() {
    LiveOpsManager& manager = *LiveOpsManager::Instance();
    if (!manager.LiveEventsData)
        return nullptr;
    const auto rated = manager.LiveEventsData->EventRated.find(manager.GetEventId());
    return rated == manager.LiveEventsData->EventRated.end() ? nullptr : &rated->second;
}

} // namespace

bool SpareLiveOps::IsCurrentEventRated() {
    const bool* rating = Rating();
    // Nothing to rate counts as rated, so false means that there is an entry which can be set.
    return !rating || *rating;
}

void SpareLiveOps::SetCurrentEventRating(bool isRated) {
    // An event without an entry stays without one; none is added here.
    if (bool* rating = Rating())
        *rating = isRated;
}

bool SpareLiveOps::IsCrownIntroShown() {
    const auto& data = LiveOpsManager::Instance()->LiveEventsData;
    return data && data->IsCrownRushIntroShown;
}

void SpareLiveOps::SetCrownIntroShown(bool value) {
    auto& data = LiveOpsManager::Instance()->LiveEventsData;
    if (!data)
        return;
    data->IsCrownRushIntroShown = value;
    LiveOpsManager::Instance()->Save();
}

} // namespace orbrush
