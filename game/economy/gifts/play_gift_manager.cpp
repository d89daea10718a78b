#include "game/economy/gifts/play_gift_manager.h"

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

/// A tester who travels in time doesn't have to play for it. Back in time he waits no longer than before.
void PlayGiftManager::FollowTester() {
    if (ZibTesterTool::isTester() && EnhancedDebugTool::changeSystemDate())
        nextHit -= double(std::max(EnhancedDebugTool::localTimeEvent(), int64_t(0)));
}

std::string PlayGiftManager::GetRemainingTimeString(const std::string& readyText) {
    const int seconds = int(GetRemainingSeconds());
    if (!readyText.empty() && seconds < 1)
        return readyText;
    return ZibExtensions::ToZibString(TimeSpan::FromSeconds(seconds));
}

/// A kill costs no more than a minute of the wait.
void PlayGiftManager::OnStep() {
    constexpr double SAVED_EVERY = 60;
    if (App().clock.gameTime > savedAt + SAVED_EVERY)
        Save();
}

void PlayGiftManager::Save() {
    savedAt = App().clock.gameTime;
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
