#include "game/events/free_coins/free_coins_controller.h"

#include "engine/store/obscured_store.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/map/room/map_room.h"
#include "game/map/when_map_opens.h"
#include "game/services/adv_manager.h"
#include "game/services/config/remote_value.h"
#include "game/services/reports/analytics.h"

#include <algorithm>

namespace orbrush {
namespace {
const RemoteSwitch ENABLE_FREE_COINS_EVENT("free_coins_level", true); // no level, whatever it is called
} // namespace

void FreeCoinsController::Init() {
    freeCoinModel.KeepFor(*this);
    WhenMapOpens(this, [this] { MapOpened(); });
    MapRoom::Join({.button = "free_coins/MapButton",
                   .group = MapGroup::Timed,
                   .end = [this] { return freeCoinModel.EndTime(); },
                   .isLive = [this] { return IsEventLive(); }});
}

// --- Its window

bool FreeCoinsController::IsEventUnlocked() {
    return ENABLE_FREE_COINS_EVENT && UnlockManager::MaxLevelUnlocked() >= MIN_LEVEL_TO_UNLOCK;
}

TimeSpan FreeCoinsController::GetRemainingTime() const {
    return IsEventLive() ? freeCoinModel.TimeLeft() : TimeSpan();
}

TimeSpan FreeCoinsController::GetWaitTime() const {
    return freeCoinModel ? std::max(freeCoinModel->nextAdTime - ZibUnbiasedTime::UtcNow(), TimeSpan())
                         : TimeSpan();
}

void FreeCoinsController::MapOpened() {
    if (!IsEventUnlocked())
        return;
    if (freeCoinModel && !freeCoinModel->IsEventEnd && !freeCoinModel.IsLive())
        SetEventEnd();
    const bool isOver = freeCoinModel && freeCoinModel->IsEventEnd;
    if (freeCoinModel && (!isOver || ZibUnbiasedTime::UtcNow() < freeCoinModel->WaitTimeForNextAppearance))
        return;
    freeCoinModel = FreeCoinModel::Begin();
    freeCoinModel.Save();
}

void FreeCoinsController::SetEventEnd() {
    const int videos = freeCoinModel->videoAdCounter;
    ZibFirebaseAnalytics::SendEventEndHit(
        {.eventName = "FreeCoins",
         .eventType = "Active",
         .levelsPlayed = UnlockManager::MaxLevelUnlocked() - freeCoinModel->StartLevel,
         .taskDone = videos,
         .totalTask = FreeCoinModel::MAX_ADS_COUNT,
         .completionRate = double(videos) / FreeCoinModel::MAX_ADS_COUNT});
    freeCoinModel->End();
    freeCoinModel.Save();
}

// --- What is in the pot

/// A video may tell of its end when the player is long back.
void FreeCoinsController::WatchVideo(std::function<void()> seen, std::function<void()> missed) {
    AdvManager::ShowRewardedVideo(
        {"FREE_COINS_EVENT"}, seen, missed, [this] { OnAdSuccessfullySeen(); },
        [this] { return IsEventLive(); });
}

void FreeCoinsController::OnAdSuccessfullySeen() {
    if (!freeCoinModel || freeCoinModel->IsEventEnd)
        return;
    freeCoinModel->CountVideo();
    freeCoinModel.Save();
}

GiftReward FreeCoinsController::TakeReward() {
    const GiftReward gift(GiftType::GEMS, freeCoinModel->coins, ReasonLabel::FreeCoinsEvent);
    App().obscuredStore->Together([&] {
        PendingGifts::Add({gift});
        SetEventEnd();
    });
    return gift;
}

} // namespace orbrush
