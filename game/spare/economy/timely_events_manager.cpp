/*
 * Keeps a table of timed bonuses, each with the moment from which it may be taken. CheckVisibility
 * compares that moment with the unbiased clock, and ResetTime moves it on once a bonus is taken
 * and stores it under the bonus's key, where StoredTime finds it again.
 */
#include "game/spare/economy/timely_events_manager.h"

#include "engine/app/application.h"
#include "engine/store/obscured_store.h"
#include "game/core/time/unbiased_time.h"

namespace orbrush {
namespace {

DateTime StoredTime(const char* key) {
    DateTime time;
    std::string problem;
    // A text that can't be read as a time counts as now, so that bonus is ready at once.
    return ParseText(time, App().obscuredStore->GetText(key), problem) ? time : ZibUnbiasedTime::Now();
}

struct BonusEventTable {
    using Events = TimelyEventsManager;
    // The order must follow the enum, since its values are used as places in this list: None is 0,
    // Life is 1.
    std::vector<Events::BonusEventState> states = {
        {.eventName = Events::None, .nextTime = ZibUnbiasedTime::Now()},
        {Events::Life, 1, StoredTime(Events::LIFE_KEY), Events::LIFE_KEY, Events::LIFE_TIME}};
};

} // namespace

std::vector<TimelyEventsManager::BonusEventState>& TimelyEventsManager::BonusEventInfo() {
    return App().Service<BonusEventTable>().states;
}

DateTime TimelyEventsManager::GetNextFireTime(int bonusEventValue) {
    return BonusEventInfo().at(size_t(bonusEventValue)).nextTime;
}

bool TimelyEventsManager::CheckVisibility(int bonusEventValue) {
    return bonusEventValue == None || GetNextFireTime(bonusEventValue) <= ZibUnbiasedTime::Now();
}

void TimelyEventsManager::ResetTime(int eventName) {
    BonusEventState& state = BonusEventInfo().at(size_t(eventName));
    // Counts from now and not from the old time, so a bonus taken late still has its whole wait:
    // 1000 seconds for Life.
    state.nextTime = ZibUnbiasedTime::Now() + TimeSpan::FromSeconds(double(state.refreshDelayInSeconds));
    if (!state.key.empty())
        App().obscuredStore->SetText(state.key, FormatText(state.nextTime));
}

} // namespace orbrush
