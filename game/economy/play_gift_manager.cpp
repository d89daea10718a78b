#include "game/economy/play_gift_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/extensions.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/testers/tester_tool.h"
#include "game/economy/app_config.h"
#include "game/services/reports/local_analytics.h"

#include <algorithm>

namespace orbrush {

void PlayGiftManager::MarkReady() {
    nextHit = std::min(nextHit, App().clock.gameTime);
}

void PlayGiftManager::Reset() {
    SetHit(double(AppConfig::GetLocalGiftTimeNew(sessionHitIndex++)));
    Save();
}

void PlayGiftManager::SetHit(double deltaTime) {
    nextHit = App().clock.gameTime + deltaTime;
}

double PlayGiftManager::GetRemainingSeconds() {
    FollowTester();
    return nextHit - App().clock.gameTime;
}

/// A tester who travels in time doesn't have to play for it.
void PlayGiftManager::FollowTester() {
    if (ZibTesterTool::isTester() && EnhancedDebugTool::changeSystemDate())
        nextHit -= double(EnhancedDebugTool::localTimeEvent());
}

std::string PlayGiftManager::GetRemainingTimeString(const std::string& readyText) {
    const int seconds = int(GetRemainingSeconds());
    if (!readyText.empty() && seconds < 1)
        return readyText;
    return ZibExtensions::ToZibString(TimeSpan::FromSeconds(seconds));
}

void PlayGiftManager::Save() {
    App().obscuredStore->Together([this] {
        App().obscuredStore->SetInt(PP_REMAINING_SECONDS, int(nextHit - App().clock.gameTime));
        App().obscuredStore->SetInt(PP_SESSION_INDEX, sessionHitIndex);
    });
}

void PlayGiftManager::RefreshPause() {
    PreferenceStore& store = *App().obscuredStore;
    if (LocalAnalytics::Instance()->GetTimeSinceLastSession().TotalHours() > HOURS_OF_A_SERIES)
        store.SetInt(PP_SESSION_INDEX, 0);
    sessionHitIndex = store.GetInt(PP_SESSION_INDEX);
    if (store.HasKey(PP_REMAINING_SECONDS))
        SetHit(store.GetInt(PP_REMAINING_SECONDS));
    else
        Reset();
}

} // namespace orbrush
