#include "game/services/low_memory_trigger.h"

#include "engine/draw/pictures.h"
#include "game/services/adv_manager.h"
#include "game/services/reports/analytics.h"

namespace orbrush {
namespace {
constexpr double SECONDS_BETWEEN_WARNINGS = 300;
} // namespace

double ZibLowMemoryTrigger::GetGapSeconds() const {
    return (App().DeviceTime() - timeLowMemory).TotalSeconds();
}

bool ZibLowMemoryTrigger::IsLowMemory(float seconds) const {
    const double gap = GetGapSeconds();
    return gap >= 0 && gap < double(seconds); // also for those who are told just now
}

void ZibLowMemoryTrigger::OnLowMemory() {
    if (IsLowMemory(SECONDS_BETWEEN_WARNINGS))
        return;
    timeLowMemory = App().DeviceTime();
    ZibFirebaseAnalytics::SendLowMemoryHit("", "", AdvManager::LastAdNetwork());
    App().pictures->DropUnused();
    OnLowMemoryEvent();
}

} // namespace orbrush
