#include "game/ads/rewards/free_boost_button.h"

#include "engine/motion/animator/clip_player.h"
#include "game/ads/video_pre_roll.h"
#include "game/ads/video_rules.h"
#include "game/board/level_play.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/gift_overlay.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/gifts/video_gift.h"
#include "game/level/boosters/booster_pictures.h"
#include "game/level/boosters/level_boosters.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/gameplay_controller.h"
#include "game/level/level_news.h"
#include "game/ui/popup/tween_me.h"

namespace orbrush {
namespace {
constexpr const char* IN_GAME_BOOST = "InGame_Boost";

const ComponentName<FreeBoostButton> FREE_BOOST_BUTTON("FreeBoostButton");

/// One that is told late may come while the bag or the settings are open.
Routine LoadBooster(GiftReward won, BoostType boost) {
    co_await Until([] { return Level().IsGameTouchable(); });
    Level().LockTouch(TouchLock::Offer);
    GiftOverlay::Instance()->Show(LargeBoosterPicture(boost), [=] {
        Level().UnlockTouch(TouchLock::Offer);
        PendingGifts::Use(won, [&] { Level().cannon->LoadOrKeep(boost, true); });
    });
}

} // namespace

void FreeBoostButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    ORBRUSH_REQUIRED(m, FreeBoostButton, animCtrl, contentTweenMe);
}

void FreeBoostButton::JoinLevels() {
    LevelNews::Begins.Add([](LevelPlay&) { App().templates.Make("ads/FreeBoost"); });
}

bool FreeBoostButton::CanShowFreeButton() {
    return VideoRules::CanOfferEarly(VideoRules::FOR_BOOSTERS);
}

void FreeBoostButton::OnStarted() {
    contentTweenMe->GetObject().SetActive(false);
}

bool FreeBoostButton::BubbleThresholdMeet() const {
    return Level().Play().Get().ballCounter >= SHOTS;
}

void FreeBoostButton::OnStep() {
    CheckVisibility();
}

/// Comes with the first shot that can be fired, or with a video; gone is gone.
void FreeBoostButton::CheckVisibility() {
    if (wasTaken || !GameplayController::HasInstance() || !Level().gameStarted)
        return;
    if (!Level().IsGameActive() || BubbleThresholdMeet()) {
        wasTaken = true;
        if (isActive)
            DisableButton();
    } else if (!isActive && Level().IsGameTouchable() && CanShowFreeButton()) {
        EnableButton();
    }
}

void FreeBoostButton::EnableButton() {
    isActive = true;
    contentTweenMe->GetObject().SetActive(true);
    contentTweenMe->Show();
    animCtrl->Play();
    SetInteractable(true);
}

void FreeBoostButton::DisableButton() {
    isActive = false;
    animCtrl->Stop();
    SetInteractable(false);
    contentTweenMe->CloseDisable();
}

void FreeBoostButton::OnClick() {
    ZibButtonInteractable::OnClick();
    RewardedVideoPreRoll::Ask(RewardedVideoGiftType::Ingame_Boost, [self = Ref<FreeBoostButton>(this)] {
        if (self)
            self->WacthAd();
    });
}

void FreeBoostButton::WacthAd() {
    wasTaken = true;
    DisableButton();
    const BoostType boost =
        LevelBoosters::GetRandomBoost({BoostType::Bomb, BoostType::Bomb, BoostType::Magic, BoostType::Magic,
                                       BoostType::Fireball, BoostType::Snake});
    VideoGift::Watch({IN_GAME_BOOST}, VideoGift::BoosterOrGems(boost), &FreeBoostButton::RewardGift, nullptr,
                     nullptr, [] { return GameplayController::HasInstance() && Level().IsGameActive(); });
}

/// Where the level is gone meanwhile, the player has it on the map.
void FreeBoostButton::RewardGift(const GiftReward& won) {
    const std::optional<BoostType> boost = ZibGiftExtensions::ToBoost(won.type);
    if (!boost)
        return GiftManager::Instance()->GivePending(won);
    if (GameplayController::HasInstance())
        Level().StartRoutine(LoadBooster(won, *boost));
}

} // namespace orbrush
