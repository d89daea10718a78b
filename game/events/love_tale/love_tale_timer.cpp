#include "game/events/love_tale/love_tale_timer.h"

#include "game/core/extensions.h"
#include "game/events/love_tale/love_tale_handler.h"

namespace orbrush {
static const ComponentName<LoveTaleTimer> TIMER("LoveTaleTimer");

void LoveTaleTimer::ZibUpdate() {
    const Ref<LoveTaleHandler> tale = LoveTaleHandler::Instance();
    if (!tale->IsLoveTaleEventLive())
        return;
    if (tale->IsEventLive())
        return onTimerUpdate(ZibExtensions::ToZibString(tale->GetRemainingTime()));
    const LoveTaleModel& run = *tale->Run();
    if (run.IsGiftAvailable() || tale->GiftingInProgress() || run.IsAllRewardGiven())
        return; // what was won is paid first
    tale->SetEventEnd();
    onTimerEnd();
    tale->ExitLoveTale(false);
}

} // namespace orbrush
