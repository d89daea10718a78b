#include "game/ads/rewards/roulette.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"
#include "game/core/time/event_manager.h"
#include "game/economy/app_config.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/video_gift.h"
#include "game/economy/reason_label.h"
#include "game/economy/wheel_face.h"
#include "game/services/adv_manager.h"
#include "game/ui/popup/no_video.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/widgets/lucky_wheel.h"

namespace orbrush {
namespace {
const ComponentName<RewardVideoRoulette> REWARD_VIDEO_ROULETTE("RewardVideoRoulette");
} // namespace

void RewardVideoRoulette::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, RewardVideoRoulette, LuckyWheel, CloseButton, face, SpinUITween, WatchVideoButton);
    m.Operation("OnVideoClick", &RewardVideoRoulette::OnVideoClick);
    m.Operation("Close", &RewardVideoRoulette::Close);
}

/// By the sector, as the wheel's picture has it.
int RewardVideoRoulette::GetCoinPrize(Roulette part) {
    constexpr int COINS[] = {3, 2, 4, 5, 3, 50, 4, 5};
    return COINS[int(part)];
}

void RewardVideoRoulette::OnStarted() {
    std::vector<GiftReward> coins;
    for (int part = 0; part < ::orbrush::LuckyWheel::MAX_PRIZES; ++part)
        coins.emplace_back(GiftType::GEMS, GetCoinPrize(Roulette(part)));
    face->Show(coins);
}

void RewardVideoRoulette::Show(std::function<void()> callBack, bool isPaid) {
    SpinUITween->Show(std::move(callBack));
    HoldToSpin(isPaid);
}

void RewardVideoRoulette::HoldToSpin(bool isPaid) {
    WatchVideoButton->SetActive(!isPaid);
    CloseButton->SetInteractable(!isPaid);
}

RewardVideoRoulette::Spin RewardVideoRoulette::Spin::Draw() {
    const Roulette part = AppConfig::GetVideoRouletteReward();
    return {part, GiftReward(GiftType::GEMS, GetCoinPrize(part), ReasonLabel::WinPopup_CoinRoulette)};
}

void RewardVideoRoulette::OnVideoClick() {
    if (!AdvManager::HasRewardedVideo())
        return NoVideo::Tell();
    HoldToSpin(true);
    const Spin spin = Spin::Draw();
    const Ref<RewardVideoRoulette> self(this);
    const auto turn = [self, part = spin.part](const GiftReward& won) {
        if (self)
            self->StartWheel(part, won);
    };
    const auto missed = [self] {
        if (self)
            self->HoldToSpin(false);
    };
    const auto rest = [] { ZibEventManager::Instance()->ResetRegisterEventHours(EVENT_LAST_SHOWN, HOURS); };
    const auto isStillOpen = [self] { return self && self->WatchVideoButton->IsActiveInTree(); };
    VideoGift::Watch({"WinScreen", "Coin_Roulette"}, spin.prize, turn, missed, rest, isStillOpen);
}

void RewardVideoRoulette::StartWheel(Roulette part, const GiftReward& wonPrize) {
    prize = wonPrize;
    HoldToSpin(true);
    LuckyWheel->Initialize(
        int(part), nullptr, [] {}, [this](int segment) { OnWheelFinished(segment); });
    LuckyWheel->SpinWithOutTap();
}

void RewardVideoRoulette::OnWheelFinished(int segment) {
    constexpr float LOOK = 1; // seconds, at where it stands
    face->Celebrate(segment);
    GiftManager::Instance()->GivePending(prize, face->PlaceOf(segment));
    SpinFinished();
    Delay(LOOK, [this] {
        CloseButton->SetInteractable(true);
        Close();
    });
}

void RewardVideoRoulette::Close() {
    SpinUITween->Close();
}

} // namespace orbrush
