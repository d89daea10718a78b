#include "game/events/flip_it/flip_it_event_data.h"

#include "game/events/kit/weekend.h"

namespace orbrush {

void FlipItEventData::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, FlipItEventData, StartTime, EndTime, NextEventTime, FreeTicketConsumed, MaxTierReached,
                    IsEventEnded, StartLevel, ContinuePurchase, EntryPurchase);
}

FlipItEventData FlipItEventData::Begin(int level) {
    const std::optional<DateTime> start = Weekend::Start(TestFlipIt());
    if (!start)
        return {};
    return {.StartTime = *start,
            .EndTime = *start + TimeSpan::FromDays(2) - TimeSpan::FromSeconds(1),
            .NextEventTime = *start + TimeSpan::FromDays(14),
            .StartLevel = level};
}

} // namespace orbrush
