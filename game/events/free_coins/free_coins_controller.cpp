#include "game/events/free_coins/free_coins_controller.h"

#include "engine/store/obscured_store.h"
#include "game/core/store/json_convert.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/map/room/map_room.h"
#include "game/services/adv_manager.h"
#include "game/services/config/remote_value.h"
#include "game/services/constants.h"
#include "game/services/reports/analytics.h"

#include <algorithm>

namespace orbrush {
namespace {
const RemoteSwitch ENABLE_FREE_COINS_EVENT("free_coins_level", true); // no level, whatever it is called
} // namespace

void FreeCoinsController::Init() {
    freeCoinModel =
        ZibJsonConvert::DeserializeObscuredPrefs<std::optional<FreeCoinModel>>(FREE_COIN_DATA_KEY);
    App().scenes.Loaded.Add(this, &FreeCoinsController::OnSceneLoaded);
    MapRoom::Join({.button = "free_coins/MapButton",
                   .group = MapGroup::Timed,
                   .end = [this] { return freeCoinModel ? freeCoinModel->EndTime : DateTime(); },
                   .isLive = [this] { return IsEventLive(); }});
}

void FreeCoinsController::SaveData() const {
    ZibJsonConvert::SerializeObscuredPrefs(FREE_COIN_DATA_KEY, freeCoinModel);
}

// --- Its window

bool FreeCoinsController::IsEventUnlocked() {
    return ENABLE_FREE_COINS_EVENT && UnlockManager::MaxLevelUnlocked() >= MIN_LEVEL_TO_UNLOCK;
}

TimeSpan FreeCoinsController::GetRemainingTime() const {
    return IsEventLive() ? freeCoinModel->EndTime - ZibUnbiasedTime::UtcNow() : TimeSpan();
}

TimeSpan FreeCoinsController::GetWaitTime() const {
    return freeCoinModel ? std::max(freeCoinModel->nextAdTime - ZibUnbiasedTime::UtcNow(), TimeSpan())
                         : TimeSpan();
}

void FreeCoinsController::OnSceneLoaded(Scene& scene, bool) {
    if (scene.buildIndex == Constants::Levels::MAP && IsEventUnlocked())
        InitializeFreeCoinsEvent();
}

/// The true time may have become known only after the map was first seen.
void FreeCoinsController::InitializeFreeCoinsEvent() {
    if (freeCoinModel && freeCoinModel->Mend())
        SaveData();
    if (freeCoinModel && !freeCoinModel->IsEventEnd && !freeCoinModel->IsLive())
        SetEventEnd();
    const bool isOver = freeCoinModel && freeCoinModel->IsEventEnd;
    if (freeCoinModel && (!isOver || ZibUnbiasedTime::UtcNow() < freeCoinModel->WaitTimeForNextAppearance))
        return;
    freeCoinModel = FreeCoinModel::Begin();
    SaveData();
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
    SaveData();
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
    SaveData();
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
