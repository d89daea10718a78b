#include "game/tools/tester_clock.h"

#include "engine/object/component_type.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/time/unbiased_time.h"
#include "game/services/reports/local_analytics.h"

namespace orbrush {

static const ComponentName<TesterClock> TESTER_CLOCK("TesterClock");

void TesterClock::Travel(bool on) {
    EnhancedDebugTool::changeSystemDate.Set(on);
    EnhancedDebugTool::IS_DEVICE_TIME.Set(on);
}

void TesterClock::SetOut() {
    if (EnhancedDebugTool::IsTravelling())
        return;
    GoTo(ZibUnbiasedTime::Now());
    Travel(true);
}

void TesterClock::SetTimeNow() {
    EnhancedDebugTool::EventDataChanges(false);
    GoTo(App().DeviceTime().ToLocal());
}

void TesterClock::GoTo(DateTime date) {
    EnhancedDebugTool::SetDateAndTime({date.ticks, DateKind::Local});
}

void TesterClock::Jump(TimeSpan by) {
    EnhancedDebugTool::Now().pendingJump += int64_t(by.TotalSeconds());
    GoTo(EnhancedDebugTool::dateAndTime() + by);
}

void TesterClock::OnStep() {
    if (App().clock.gameTime < double(nextUpdate))
        return;
    nextUpdate = int64_t(App().clock.gameTime) + 1;
    GoTo(EnhancedDebugTool::dateAndTime() + TimeSpan::FromSeconds(1));
    if (EnhancedDebugTool::IsTravelling() && EnhancedDebugTool::Now().isTesterChangingUniqueDays)
        CountUniqueDays();
}

/// Who travels a month ahead has played for a month.
void TesterClock::CountUniqueDays() {
    const double days = (ZibUnbiasedTime::Now() - LocalAnalytics::GetFirstSessionTime()).TotalDays();
    if (int(days) != int(LocalAnalytics::GetTotalDaysPlayed()))
        LocalAnalytics::Instance()->test_changeUniqueDays(int(days));
}

} // namespace orbrush
