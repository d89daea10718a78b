#include "game/events/live_ops/live_ops_model.h"

#include "engine/app/application.h"
#include "game/core/extensions.h"
#include "game/core/log.h"
#include "game/events/kit/event_window.h"

namespace orbrush {

std::string NameOf(LiveEvent event) {
    constexpr const char* NAMES[] = {"None", "KeyRush", "SweetRush", "BabyRescue", "CrownRush", "BirdTreat"};
    return NAMES[size_t(event)];
}

void LiveEventModel::Describe(Members& m) {
    m.Add("Type", &LiveEventModel::Type);
    m.Add("StartTime", &LiveEventModel::StartTime);
    m.Add("EndTime", &LiveEventModel::EndTime);
}

DateTime LiveEventModel::Now() {
    return App().DeviceTime().ToLocal();
}

bool LiveEventModel::IsLive() const {
    return Type != LiveEvent::None && EventWindow{StartTime, EndTime}.IsLiveAt(Now());
}

void LiveOpsModel::Describe(Members& m) {
    m.Add("IsCrownRushIntroShown", &LiveOpsModel::IsCrownRushIntroShown);
    m.Add("CrownRushCurrentStreak", &LiveOpsModel::CrownRushCurrentStreak);
    m.Add("KeysCollected", &LiveOpsModel::KeysCollected);
    m.Add("KeyTarget", &LiveOpsModel::KeyTarget);
    m.Add("EventRated", &LiveOpsModel::EventRated);
    m.Add("CurrentEvent", &LiveOpsModel::CurrentEvent);
    m.Add("nextEventTime", &LiveOpsModel::nextEventTime);
}

void LiveOpsModel::SetLiveEvent(const LiveEventModel& model) {
    if (CurrentEvent && CurrentEvent->IsLive())
        return ZibLog::Error("Overriding Live Event: " + ZibExtensions::ToJson(*CurrentEvent) + " -> " +
                             ZibExtensions::ToJson(model));
    if (const double minutes = (nextEventTime - LiveEventModel::Now()).TotalMinutes(); minutes > 0)
        return ZibLog::Warn("Too early to set next live event now, wait for : " + std::to_string(minutes));
    CurrentEvent = model;
    if (model.Type != LiveEvent::KeyRush)
        return;
    CrownRushCurrentStreak = KeysCollected = 0;
    KeyTarget = KEYS_TARGET;
    nextEventTime = model.EndTime + TimeSpan::FromHours(MIN_EVENT_GAP_HOURS);
}

} // namespace orbrush
