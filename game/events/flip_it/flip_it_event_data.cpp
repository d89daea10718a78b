#include "game/events/flip_it/flip_it_event_data.h"

#include "game/events/kit/weekend.h"

namespace orbrush {

void FlipItEventData::Describe(Members& m) {
    m.Add("StartTime", &FlipItEventData::StartTime);
    m.Add("EndTime", &FlipItEventData::EndTime);
    m.Add("NextEventTime", &FlipItEventData::NextEventTime);
    m.Add("FreeTicketConsumed", &FlipItEventData::FreeTicketConsumed);
    m.Add("MaxTierReached", &FlipItEventData::MaxTierReached);
    m.Add("IsEventEnded", &FlipItEventData::IsEventEnded);
    m.Add("StartLevel", &FlipItEventData::StartLevel);
    m.Add("ContinuePurchase", &FlipItEventData::ContinuePurchase);
    m.Add("EntryPurchase", &FlipItEventData::EntryPurchase);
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
