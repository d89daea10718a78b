#include "game/events/free_coins/free_coins_ui.h"

#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/ui/progress_bar.h"
#include "game/core/extensions.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/events/free_coins/free_coins_controller.h"
#include "game/map/map_pop_ups.h"
#include "game/map/room/map_button_state.h"
#include "game/services/adv_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/no_video.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<FreeGiftEventOverlay> BUTTON("FreeGiftEventOverlay");
const ComponentName<FreeCoinsMainView> WINDOW("FreeCoinsMainView");

FreeCoinsController& FreeCoins() {
    return *FreeCoinsController::Instance();
}

} // namespace

// --- On the map

void FreeGiftEventOverlay::OnStarted() {
    MapEventButton::OnStarted();
    ZibUpdate();
}

/// A full pot is lost with its window, so it calls.
void FreeGiftEventOverlay::ZibUpdate() {
    if (FreeCoins().IsRewardReady())
        state->ShowReady(rowIds::ID_READY);
    else
        state->ShowLabel(ZibExtensions::ToZibString(FreeCoins().GetRemainingTime()));
}

void FreeGiftEventOverlay::OnClick() {
    MapEventButton::OnClick();
    if (FreeCoins().IsEventLive())
        MapPopUps::Show(PopUpAssetLoader::GetStorePopup("FreeCoinsMainPopup"));
}

// --- The pot

void FreeCoinsMainView::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, FreeCoinsMainView, tweener, rewardedButton, buttonText, timerText, progressBarText,
                     descText, videoIconGO, progressBar, gulps, overflow, coin);
    m.Operation("WatchVideo", &FreeCoinsMainView::WatchVideo);
}

void FreeCoinsMainView::OnEnabled() {
    ZibUpdater::OnEnabled();
    isWatching = false;
    coin->SetActive(false);
    descText->Set(TextStrings::GetFmt(rowIds::ID_FREE_COINS_DESC, FreeCoinModel::MAX_COINS));
    ShowPot();
    ZibUpdate();
}

void FreeCoinsMainView::ZibUpdate() {
    if (!ShowTimeLeft(timerText, FreeCoins().GetRemainingTime()) && !isWatching)
        return tweener->Close();
    RefreshButton();
}

void FreeCoinsMainView::ShowPot() {
    const int videos = FreeCoins().GetVideoCounter(), all = FreeCoinModel::MAX_ADS_COUNT;
    const std::string count = std::to_string(videos) + "/" + std::to_string(all);
    progressBarText->Set(TextStrings::GetFmt(rowIds::ID_ATTEMPTS, count));
    progressBar->SetValue(float(videos) / float(all));
    for (size_t i = 0; i < gulps.size(); ++i)
        gulps[i]->SetActive(int(i) + 1 == videos);
    overflow->SetActive(FreeCoins().IsRewardReady());
}

void FreeCoinsMainView::RefreshButton() {
    const bool isFull = FreeCoins().IsRewardReady();
    const TimeSpan wait = isFull ? TimeSpan() : FreeCoins().GetWaitTime();
    const std::string text =
        wait > TimeSpan() ? ZibExtensions::ToZibString(wait)
                          : TextStrings::Get(isFull ? rowIds::ID_CLAIM : rowIds::ID_SOCIAL_REWARD_VIDEO);
    if (text != buttonText->Get())
        buttonText->Set(text);
    videoIconGO->SetActive(!isFull && wait <= TimeSpan());
    rewardedButton->SetInteractable(wait <= TimeSpan() && !isWatching);
}

void FreeCoinsMainView::WatchVideo() {
    if (isWatching || !FreeCoins().IsEventLive())
        return;
    if (FreeCoins().IsRewardReady())
        return Claim();
    if (FreeCoins().GetWaitTime() > TimeSpan())
        return;
    if (!AdvManager::HasRewardedVideo())
        return NoVideo::Tell();
    isWatching = true;
    RefreshButton();
    const auto back = [self = Ref<FreeCoinsMainView>(this)](bool hasSeen) {
        if (!self)
            return;
        self->isWatching = false;
        if (hasSeen && self->IsActiveAndEnabled())
            self->DropCoin();
        self->RefreshButton();
    };
    FreeCoins().WatchVideo([back] { back(true); }, [back] { back(false); });
}

/// Then the honey rises.
void FreeCoinsMainView::DropCoin() {
    constexpr float FLIGHT = 0.5f;
    const Vec3 place = coin->LocalPosition();
    coin->SetActive(true);
    coin->SetPosition(rewardedButton->GetObject().Position());
    Tween(coin).MoveLocal(place, FLIGHT).SetEase(Ease::InOutQuad).OnComplete([this] {
        coin->SetActive(false);
        BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->sfxReward.coinAdded, 1);
        ShowPot();
    });
}

void FreeCoinsMainView::Claim() {
    GiftManager::Instance()->GivePending(FreeCoins().TakeReward(), overflow->Position());
    tweener->Close();
}

} // namespace orbrush
