#include "game/daily/video_panels.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/daily/large_gift_icon.h"
#include "game/economy/app_config.h"
#include "game/economy/gifts/video_gift.h"
#include "game/economy/unlock_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/zib_text.h"

#include <utility>

namespace orbrush {
namespace {
constexpr const char* DAILY_REWARD_DOUBLE_UP = "Daily_Reward_Double_Up";
const ComponentName<DailyRewardDoubleUp> DOUBLE_UP("DailyRewardDoubleUp");
constexpr float FLIGHT = 1.2f; // seconds, until the second gifts have landed
} // namespace

// --- The same once more

void DailyRewardDoubleUp::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, DailyRewardDoubleUp, planeTweener, closeButton, gifts);
    m.Operation("DoubleUp", &DailyRewardDoubleUp::DoubleUp);
    m.Operation("MissOut", &DailyRewardDoubleUp::MissOut);
    m.Operation("ClosePopup", &DailyRewardDoubleUp::ClosePopup);
}

bool DailyRewardDoubleUp::CanOffer() {
    return UnlockManager::MaxLevelUnlocked() > UnlockManager::REWARDED_VIDEO_BUTTON_LEVEL() &&
           LocalAnalytics::GetDollarsInAppPurchase() <= AppConfig::REW_VIDEO_MAX_PURCHASE_AMOUNT &&
           AdvManager::HasRewardedVideo();
}

void DailyRewardDoubleUp::Show(const std::vector<GiftReward>& giftRewards, Action newOnOver) {
    rewardedGifts = giftRewards;
    onOver = std::move(newOnOver);
    isDoubleUpRequested = false;
    if (AdvManager::HasRewardedVideo()) {
        ShowGifts();
        closeButton->SetActive(true);
        planeTweener->Show();
    }
    closing.Stop();
    closing = StartRoutine(CloseLater());
}

void DailyRewardDoubleUp::ShowGifts() {
    for (size_t i = 0; i < gifts->ChildCount(); ++i) {
        Object& place = gifts->Child(i);
        place.SetActive(i < rewardedGifts.size());
        if (i >= rewardedGifts.size())
            continue;
        place.Find("Icon")->Get<Image>()->sprite = LargeGiftIcon(rewardedGifts[i].type);
        place.GetBelow<ZibText>(true)->Set("+" + std::to_string(rewardedGifts[i].quantity));
    }
}

Routine DailyRewardDoubleUp::CloseLater() {
    co_await Seconds(WAIT_TIME);
    if (!isDoubleUpRequested)
        ClosePopup();
}

void DailyRewardDoubleUp::ClosePopup() {
    if (planeTweener->GetObject().IsActive())
        planeTweener->Close();
    if (!isDoubleUpRequested)
        End();
}

void DailyRewardDoubleUp::End() {
    if (const Action over = std::exchange(onOver, nullptr))
        over();
}

void DailyRewardDoubleUp::DoubleUp() {
    if (rewardedGifts.empty())
        return; // it was asked for already
    isDoubleUpRequested = true;
    ClosePopup();
    const Ref<DailyRewardDoubleUp> self(this);
    const auto over = [self] {
        if (self)
            self->End();
    };
    const auto won = [=](const VideoGift::Gifts&) {
        if (!self)
            return;
        self->isDoubleUpRequested = false;
        self->Delay(FLIGHT, over);
    };
    VideoGift::WatchForPack(
        {DAILY_REWARD_DOUBLE_UP}, [gifts = std::exchange(rewardedGifts, {})] { return gifts; }, won, over);
}

} // namespace orbrush
