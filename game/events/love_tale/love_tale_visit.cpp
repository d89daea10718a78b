// What the tale does when the map opens: it begins, gives its gifts, leads on, or ends.

#include "game/events/love_tale/love_tale_handler.h"

#include "engine/store/obscured_store.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/events/love_tale/love_tale_map_ui.h"
#include "game/events/love_tale/love_tale_pop_ups.h"
#include "game/events/love_tale/love_tale_reports.h"
#include "game/events/love_tale/love_tale_rewards.h"
#include "game/level/game_scene_controller.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_gift_animation.h"
#include "game/map/map_ui.h"
#include "game/services/adv_manager.h"
#include "game/services/constants.h"
#include "game/services/reports/analytics.h"
#include "game/ui/popup/frost_overlay.h"
#include "game/ui/popup/zib_loading.h"

#include <array>

namespace orbrush {
namespace {
constexpr float INTRODUCTION_DELAY = 2, GIFT_DELAY = 2.5f, LEVEL_DELAY = 2, NEXT_LEVEL_DELAY = 0.5f,
                CELEBRATION_DELAY = 0.8f; // seconds
constexpr float COUNTING_TIME = 1;        // of coins, in the map's own bar
} // namespace

ShowAdPopup::Wait LoveTaleHandler::InitializeLoveTales() {
    giftigInProgress = false; // it ended with the last visit
    if (!loveTaleInProgress && !IsEventUnlocked())
        return ShowAdPopup::NOTHING;
    if (!EventData || IsRightTimeToStartTheEventAgain())
        StartLoveTale();
    if (loveTaleInProgress) {
        LoveTaleMapUIHandler::InitilizationUI();
        if (!loveTaleLoadedByUser)
            AdvLocationManager::ShowAd(AdLocation::MAP_FORCE, 0);
    }
    const bool hasPopUp = GoOn();
    onInitilized();
    return hasPopUp || loveTaleInProgress ? [] { return true; } : ShowAdPopup::NOTHING;
}

/// Whoever looks at another page or into a pop-up meanwhile finds it on the way back.
static Routine WaitForMap(float seconds, std::function<void()> call) {
    co_await Until([] { return !ZibLoading::HasInstance() || ZibLoading::Instance()->IsSnowFlakeHidden(); });
    co_await Seconds(seconds);
    co_await Until([] {
        return !FrostOverlay::HasPopUp() && (!MapUI::HasInstance() || MapUI::Instance()->IsMapUIActive());
    });
    call();
}

void LoveTaleHandler::OnMapAfter(float seconds, std::function<void()> call) {
    ShowAdPopup::Instance()->StartRoutine(WaitForMap(seconds, std::move(call)));
}

/// True when something of the tale is shown, now or in a moment.
bool LoveTaleHandler::GoOn() {
    if (EventData->IsEventEnd)
        return TellOfDefeat();
    if (!EventData->IsIntroShown) {
        OnMapAfter(INTRODUCTION_DELAY, [this] { Introduce(); });
        return true;
    }
    if (EventData->IsGiftAvailable())
        return GoOnToGift();
    if (EventData->IsAllRewardGiven())
        return CelebrateLate();
    if (!IsEventLive()) {
        SetEventEnd();
        return TellOfDefeat();
    }
    if (loveTaleInProgress)
        OnMapAfter(0, [] { LevelSelectController::Instance()->OpenMaxLevelAuto(LEVEL_DELAY); });
    return false;
}

/// Its box waits on the side map. When it is too late to go there, what is due is paid before the run ends.
bool LoveTaleHandler::GoOnToGift() {
    if (loveTaleInProgress) {
        CheckForStageGift(GIFT_DELAY);
        return true;
    }
    if (IsEventLive())
        return false;
    TakeStageGift(); // flies in with what else is pending
    if (EventData->IsAllRewardGiven())
        return CelebrateLate();
    SetEventEnd();
    return false;
}

/// The game was killed after the last gift, and before the end was seen.
bool LoveTaleHandler::CelebrateLate() {
    ZibFirebaseAnalytics::SendEventFinishHit("LoveTales", EventData->currentLevelIndex,
                                             LoveTaleModel::TOTAL_LEVEL, "Win");
    OnMapAfter(0, [this] { FinishClearedRun(); });
    return true;
}

void LoveTaleHandler::Introduce() {
    ZibFirebaseAnalytics::SendEventStartHit("LoveTales");
    EventData->StartTime = ZibUnbiasedTime::UtcNow();
    EventData->EndTime = EventData->StartTime + LoveTaleModel::LENGTH;
    EventData->IsIntroShown = true;
    EventData.Save();
    LoveTaleInfo::Open(false);
}

/// Once, when the time has run out before the end, and again after each video that was watched for a restart.
/// Who has never been in the garden has lost nothing.
bool LoveTaleHandler::TellOfDefeat() {
    const bool mustWait = !IsAdsTimeCompleted() && EventData->videoAdCounter < LoveTaleModel::MAX_VIDEOS;
    if (!EventData->IsMapVisted || EventData->IsEventFailedShown || mustWait || IsEventCleared() ||
        !IsEventUnlocked())
        return false;
    OnMapAfter(0, [this] {
        EventData->IsEventFailedShown = true;
        EventData.Save();
        LoveTaleFailPopup::Open();
    });
    return true;
}

void LoveTaleHandler::LaunchLoveTale(bool byUser) {
    isLevelLoadRequested = loveTaleInProgress = true;
    loveTaleLoadedByUser = byUser;
    lastLevelWon = false;
    ZibLoading::GoTo(Constants::Levels::MAP);
}

void LoveTaleHandler::SetMapRequest(bool requested) {
    isLevelLoadRequested = requested;
    loveTaleInProgress = true;
}

void LoveTaleHandler::MarkMapVisited() {
    if (!EventData || EventData->IsMapVisted)
        return;
    EventData->IsMapVisted = true;
    EventData.Save();
    SendLoveTalesEntered(1);
}

void LoveTaleHandler::ExitLoveTale(bool canLoadLevel) {
    if (!loveTaleInProgress && !canLoadLevel)
        return;
    lastLevelWon = isLevelLoadRequested = loveTaleInProgress = false;
    if (GameSceneController::HasInstance())
        GameSceneController::Instance()->GoToHomeScene();
    else
        ZibLoading::GoTo(Constants::Levels::MAP);
}

bool LoveTaleHandler::CanShowTutorial() const {
    return !App().obscuredStore->GetBool(LT_TUTORIAL_SHOWN);
}

void LoveTaleHandler::SetTutorialShownToTrue() {
    App().obscuredStore->SetBool(LT_TUTORIAL_SHOWN, true);
}

// --- Gifts

void LoveTaleHandler::CheckForStageGift(float waitTime) {
    LoveTaleMapUIHandler::RayCastBlocker(true);
    OnMapAfter(waitTime, [this] { OpenGiftBox(); });
}

void LoveTaleHandler::OpenGiftBox() {
    constexpr std::array BOXES = {"gift", "gift_purple", "gift_gold"};
    if (!EventData->IsGiftAvailable() || !MapGiftAnimation::HasInstance())
        return LoveTaleMapUIHandler::RayCastBlocker(false);
    const char* box = BOXES.at(size_t(EventData->GetGiftIndex()));
    const std::vector<GiftReward> gifts = TakeStageGift();
    giftigInProgress = true;
    onGiftingStart();
    MapGiftAnimation::Instance()->OpenPending(
        gifts, [this] { OnMapAfter(COUNTING_TIME, [this] { GiftsGiven(); }); }, box);
}

std::vector<GiftReward> LoveTaleHandler::TakeStageGift() {
    const std::vector<GiftReward> gifts = LoveTaleRewards::GetLoveTaleStagesGifts(EventData->GetGiftIndex());
    App().obscuredStore->Together([&] {
        PendingGifts::Add(gifts);
        EventData->MarkRewardAsTaken();
        EventData.Save();
    });
    return gifts;
}

void LoveTaleHandler::GiftsGiven() {
    if (!std::exchange(giftigInProgress, false))
        return; // they landed when the player was gone already
    onGiftingEnd();
    LoveTaleMapUIHandler::RayCastBlocker(false);
    if (EventData->IsAllRewardGiven())
        OnMapAfter(CELEBRATION_DELAY, [this] { FinishClearedRun(); });
    else
        LevelSelectController::Instance()->OpenMaxLevelAuto(NEXT_LEVEL_DELAY);
}

} // namespace orbrush
