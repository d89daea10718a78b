#include "game/events/wager/wager_event_data.h"

#include "engine/app/application.h"
#include "game/core/store/json_convert.h"
#include "game/core/time/mended_dates.h"
#include "game/core/time/unbiased_time.h"
#include "game/events/kit/weekend.h"

namespace orbrush {
namespace {
constexpr TimeSpan BETWEEN_EVENTS = TimeSpan::FromDays(14);
}

void WagerEventData::Describe(Members& m) {
    m.Add("StartTime", &WagerEventData::StartTime);
    m.Add("EndTime", &WagerEventData::EndTime);
    m.Add("NextEventTime", &WagerEventData::NextEventTime);
    m.Add("CurrentLevel", &WagerEventData::CurrentLevel);
    m.Add("MaxLevel", &WagerEventData::MaxLevel);
    m.Add("Attempts", &WagerEventData::Attempts);
    m.Add("Multiplier", &WagerEventData::Multiplier);
    m.Add("EntryCost", &WagerEventData::EntryCost);
    m.Add("EndPopupShown", &WagerEventData::EndPopupShown);
    m.Add("IntroShowed", &WagerEventData::IntroShowed);
    m.Add("Entered", &WagerEventData::Entered);
    m.Add("PiggyCoinAvailable", &WagerEventData::PiggyCoinAvailable);
    m.Add("TimeSpentInSec", &WagerEventData::TimeSpentInSec);
}

WagerEventData WagerEventData::Begin(int levels, int multiplier, int entryCost) {
    const std::optional<DateTime> start = Weekend::Start(TestWager());
    if (!start)
        return {};
    return {.StartTime = *start,
            .EndTime = *start + TimeSpan::FromDays(2) - TimeSpan::FromSeconds(1),
            .NextEventTime = *start + BETWEEN_EVENTS,
            .MaxLevel = levels,
            .Multiplier = multiplier,
            .EntryCost = entryCost};
}

/// Whoever sets the clock back hasn't lost, however far: the stake waits for its weekend.
bool WagerEventData::IsLive() const {
    return ZibUnbiasedTime::UtcNow() < EndTime;
}

/// What begins in the future was begun by a wrong clock. Then the row goes on for as long as a weekend, if
/// something was paid for it.
bool WagerEventData::MendDates() {
    const bool hasStake = !EndPopupShown && (Entered || PiggyCoinAvailable);
    if (hasStake && MendClock(StartTime, EndTime))
        NextEventTime = StartTime + BETWEEN_EVENTS;
    return StartTime <= ZibUnbiasedTime::UtcNow();
}

// --- Levels

void WagerLevelSets::Describe(Members& m) {
    m.Add("first", &WagerLevelSets::first);
    m.Add("three", &WagerLevelSets::three);
    m.Add("five", &WagerLevelSets::five);
}

const WagerLevelSets& WagerLevelSets::Instance() {
    struct Loaded {
        WagerLevelSets sets = ZibJsonConvert::ReadResource<WagerLevelSets>("settings/wager_levels.json")
                                  .value_or(WagerLevelSets());
    };
    return App().Service<Loaded>().sets;
}

} // namespace orbrush
