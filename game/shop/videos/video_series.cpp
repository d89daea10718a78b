#include "game/shop/videos/video_series.h"

#include "engine/store/obscured_store.h"
#include "game/core/time/event_manager.h"

namespace orbrush {

int VideoSeries::Watched() const {
    return App().obscuredStore->GetInt(watchedKey);
}

TimeSpan VideoSeries::PauseLeft() const {
    const Ref<ZibEventManager> timers = ZibEventManager::Instance();
    return timers->IsEventRegistered(pauseTimer) ? timers->GetTimeRemaining(pauseTimer) : TimeSpan();
}

bool VideoSeries::Add(int needed) const {
    const int watched = Watched() + 1;
    const bool isLast = watched >= needed;
    App().obscuredStore->SetInt(watchedKey, isLast ? 0 : watched);
    ZibEventManager::Instance()->ResetRegisterEvent(pauseTimer, PAUSE);
    return isLast;
}

} // namespace orbrush
