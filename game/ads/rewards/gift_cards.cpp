#include "game/ads/rewards/gift_cards.h"

#include "game/ads/rewards/roulette.h"
#include "game/ads/video_pre_roll.h"
#include "game/ads/video_rules.h"
#include "game/core/extensions.h"
#include "game/core/time/event_manager.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/video_gift.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/map/pages/map_page.h"
#include "game/map/pages/panel_button.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/local_analytics.h"
#include "game/services/reports/report_names.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/no_video.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<RewardedVideoGiftButton> GIFT_BUTTON("RewardedVideoGiftButton");
const ComponentName<RewardRouletteButton> ROULETTE_BUTTON("RewardRouletteButton");
const ComponentName<VideoReward> VIDEO_REWARD("VideoReward");
constexpr const char* MAP_BUTTON = "MapButton"; // in reports
} // namespace

// --- A few coins

void RewardedVideoGiftButton::Describe(Members& m) {
    CancelAutoPlayButton::Describe(m);
    ORBRUSH_REQUIRED(m, RewardedVideoGiftButton, coins, RewardRouletteButtonReference, fourthCounterButton);
    m.Add("preRollEnabled", &RewardedVideoGiftButton::preRollEnabled);
}

void RewardedVideoGiftButton::JoinMap() {
    MapPage::Join(MapScreen::GIFT,
                  {.card = "ads/GiftCard",
                   .opensAt = [] { return UnlockManager::REWARDED_VIDEO_BUTTON_LEVEL() + 1; },
                   .name = rowIds::ID_REWARD_VIDEO,
                   .picture = "coins/pile_3"});
    MapPage::Join(MapScreen::GIFT, {"ads/VideoRewardCard"});
}

bool RewardedVideoGiftButton::CanShowRewardedVideo() {
    return VideoRules::CanOffer(VideoRules::FOR_EXTRAS);
}

void RewardedVideoGiftButton::OnCreated() {
    CancelAutoPlayButton::OnCreated();
    AdvManager::VideosChanged.Add(this, &RewardedVideoGiftButton::CheckVisibility);
    RewardVideoRoulette::SpinFinished.Add(this, &RewardedVideoGiftButton::CheckVisibility);
    PanelButton::onPageChange.Add(this, [this](MapScreen) { CheckVisibility(); }); // the wheel has rested
    RandomizeGems();
    CheckVisibility();
}

void RewardedVideoGiftButton::RandomizeGems() {
    next = VideoGift::Gems();
    coins->Set("+" + std::to_string(next.quantity));
}

void RewardedVideoGiftButton::CheckVisibility() {
    const bool hasVideo = CanShowRewardedVideo(), isWheel = hasVideo && RewardRouletteButton::IsDue();
    GetObject().SetActive(hasVideo && !isWheel);
    RewardRouletteButtonReference->SetActive(isWheel);
    fourthCounterButton->SetActive(!hasVideo);
}

void RewardedVideoGiftButton::OnClick() {
    CancelAutoPlayButton::OnClick();
    ZibFirebaseAnalytics::SendButtonHit("RewardedVideo", MAP_BUTTON);
    if (!preRollEnabled)
        return ShowAd();
    RewardedVideoPreRoll::Ask(RewardedVideoGiftType::Coin, [self = Ref<RewardedVideoGiftButton>(this)] {
        if (self)
            self->ShowAd();
    });
}

void RewardedVideoGiftButton::ShowAd() {
    const auto reward = [self = Ref<RewardedVideoGiftButton>(this)](const GiftReward& won) {
        if (!self)
            return; // it comes with the next visit
        GiftManager::Instance()->GivePending(won);
        self->RandomizeGems();
    };
    VideoGift::Watch({Constants::Analytics::Ads::MAP}, next, reward);
}

// --- The roulette

bool RewardRouletteButton::IsDue() {
    return ZibEventManager::Instance()->IsReady(RewardVideoRoulette::EVENT_LAST_SHOWN, true);
}

void RewardRouletteButton::OnClick() {
    CancelAutoPlayButton::OnClick();
    ZibFirebaseAnalytics::SendButtonHit("MapRewardedWheel", MAP_BUTTON);
    if (!RewardVideoRoulette)
        RewardVideoRoulette =
            App().templates.Make("ads/RouletteScreen")->GetBelow<orbrush::RewardVideoRoulette>(true);
    RewardVideoRoulette->Show(nullptr, false);
}

// --- More coins

void VideoReward::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("rewardCoinCount", &VideoReward::rewardCoinCount);
    ORBRUSH_REQUIRED(m, VideoReward, coinSpawnPoint, rewardAmount, card);
}

void VideoReward::OnCreated() {
    ZibButtonInteractable::OnCreated();
    AdvManager::VideosChanged.Add(this, &VideoReward::Refresh);
    PanelButton::onPageChange.Add(this, [this](MapScreen page) {
        isInView = page == MapScreen::GIFT;
        Refresh();
    });
    Refresh();
}

void VideoReward::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    Refresh();
}

/// Only for who knows such videos. While it waits, it looks at the clock. Once the player sees it, it keeps
/// its place until he leaves the page: otherwise each video that begins would move the cards below under his
/// finger.
void VideoReward::Refresh() {
    const bool canShow =
        LocalAnalytics::IsRewardedVideoSeen() && VideoRules::CanOffer(VideoRules::FOR_EXTRAS);
    card->SetActive(canShow || (isInView && card->IsActive()));
    const Ref<ZibEventManager> timers = ZibEventManager::Instance();
    const bool isReady = timers->IsReady(rewardAdEventName, true);
    SetInteractable(isReady);
    rewardAmount->Set(isReady ? "+" + std::to_string(rewardCoinCount)
                              : ZibExtensions::ToZibString(timers->GetTimeRemaining(rewardAdEventName)));
    CancelDelays();
    if (!isReady && card->IsActive())
        Delay(1, [this] { Refresh(); });
}

void VideoReward::OnClick() {
    ZibButtonInteractable::OnClick();
    if (AdvManager::HasRewardedVideo())
        ShowAd();
    else
        NoVideo::Tell();
}

void VideoReward::ShowAd() {
    const Ref<VideoReward> self(this);
    const auto reward = [self](const GiftReward& won) {
        if (!self)
            return;
        GiftManager::Instance()->GivePending(won, self->coinSpawnPoint->Position());
        self->Refresh();
    };
    const auto missed = [self] {
        if (self)
            self->Refresh();
    };
    const auto rest = [] { ZibEventManager::Instance()->ResetRegisterEvent(rewardAdEventName, SECONDS); };
    VideoGift::Watch({"SocialRewarder"},
                     GiftReward(GiftType::GEMS, rewardCoinCount, ReasonLabel::RewardedVideo), reward, missed,
                     rest);
}

} // namespace orbrush
