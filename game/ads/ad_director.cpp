#include "game/ads/ad_director.h"

#include "engine/object/routine.h"
#include "engine/store/obscured_store.h"
#include "game/ads/ad_switches.h"
#include "game/ads/ads_settings.h"
#include "game/ads/interstitials.h"
#include "game/ads/screen_ads.h"
#include "game/ads/ump_manager.h"
#include "game/core/crashlytics.h"
#include "game/core/log.h"
#include "game/core/net/reachability.h"
#include "game/core/store/setting.h"
#include "game/core/time_scalor.h"
#include "game/services/config/fire_config_manager.h"
#include "game/services/fire.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/goal_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/services/reports/report_names.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/popup/zib_loading.h"
#include "game/ui/sound/bg_music_manager.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>
#include <utility>

namespace orbrush {

void AdDirector::Init() {
    AdvManager::Join(this);
    RewardedVideoAds& videos = RewardedVideoAds::Instance();
    videos.OnAdLoaded.Add(this, [] { AdvManager::VideosChanged(); });
    videos.OnAdFailedToLoad.Add(this, [this] { CacheVideo(RETRY_CACHE); });
    ZibReachability::InternetAvailable.Add(this, [this] { CacheVideo(0); });
    videos.OnAdOpened.Add(this, &AdDirector::VideoOpened);
    videos.OnRewarded.Add(this, &AdDirector::VideoEarned);
    videos.OnAdClosed.Add(this, &AdDirector::VideoClosed);
    videos.OnAdFailedToShow.Add(this, &AdDirector::VideoFailedToShow);
    videos.OnAdRevenuePaidEvent.Add(this, &AdDirector::VideoPaid);
    ZibFireConfigManager::ConfigUpdated.Add(this, [] { UMPManager::Initialize(); });
    App().scenes.Loaded.Add(this, [this](Scene&, bool) { StartRoutine(AskWhenSceneIsSeen()); });
    StartRoutine(Begin());
}

Routine AdDirector::AskWhenSceneIsSeen() {
    co_await Until([] { return !ZibLoading::HasInstance() || ZibLoading::Instance()->IsSnowFlakeHidden(); });
    UMPManager::AskWhatIsOpen();
}

// --- The service, which needs the platform

Routine AdDirector::Begin() {
    co_await Until([] { return ZibFire::IsReady(); });
    if (!ENABLE_ANY_ADS)
        co_return;
    ZibFirebaseCrashlytics::SendLog("Initialize Ads SDK");
    const bool isForChildren = ZibGoogleMobileAdsSettings::Instance().TagForChildDirectedTreatment;
    App().Service<AdService>().Start(isForChildren, [self = Ref<AdDirector>(this)](const auto& adapters) {
        if (!self)
            return;
        if (!adapters)
            return ZibLog::Error("The ads service can't start");
        for (const AdService::Adapter& adapter : *adapters)
            ZibLog::Info(
                "Adapter: " + adapter.name +
                (adapter.isReady ? " is initialized." : " not ready. Reason :" + adapter.description));
        ZibFirebaseCrashlytics::SendLog("Ads SDK are initialized");
        self->isInited = true;
        self->OnInitialized();
    });
}

void AdDirector::OnInitialized() {
    UMPManager::Initialize();
    CacheVideo(isVideoWanted ? 0 : FIRST_CACHE);
}

/// Who comes back may have switched off what kept advertisements away.
void AdDirector::RefreshPause() {
    AdvManager::IsAnyAdBlocker() = false;
    OnInitialized();
    if (!LocalAnalytics::Instance()->IsContinuedSession())
        RewardedVideoAdCounter = 0;
}

// --- One video at hand

bool AdDirector::CanLoad() const {
    return isInited && UMPManager::CanRequestAds() && !RewardedVideoAds::Instance().isAdLoading &&
           !InterstitialAds::Instance().isAdLoading && !AdvManager::IsAnyAdBlocker();
}

void AdDirector::CacheVideo(float delay) {
    RewardedVideoAds& videos = RewardedVideoAds::Instance();
    if (!CanLoad() || videos.IsAdReady() || !ZibSetting::Instance()->userSetting.rewardedVideo ||
        !ENABLE_REWARD_VIDEO_ADS)
        return;
    if (isAdRequestInProgress) // the last one may still be about to report its reward
        delay = std::max(delay, 2 * REWARD_CHECK);
    cacheVideo.Cancel();
    cacheVideo = Tween(this).After(delay, [this, &videos] {
        if (!isAdShowing && CanLoad())
            videos.LoadAd();
    });
}

bool AdDirector::HasRewardedVideo() {
    const bool isReady = RewardedVideoAds::Instance().IsAdReady();
    if (!isReady) {
        isVideoWanted = true;
        CacheVideo(0);
    }
    return isReady && ZibSetting::Instance()->userSetting.rewardedVideo;
}

VideoObstacle AdDirector::WhyNoVideo() const {
    if (!ZibSetting::Instance()->userSetting.rewardedVideo)
        return VideoObstacle::SwitchedOff;
    if (!ENABLE_REWARD_VIDEO_ADS)
        return VideoObstacle::NotOffered;
    if (ZibReachability::Instance()->IsOffline())
        return VideoObstacle::Offline;
    if (AdvManager::IsAnyAdBlocker())
        return VideoObstacle::Blocker;
    return UMPManager::CanRequestAds() ? VideoObstacle::Loading : VideoObstacle::Declined;
}

void AdDirector::AskForConsent() {
    UMPManager::AskAgain();
}

// --- A video and its reward

void AdDirector::ShowRewardedVideo(const AdPlacement& location, Action rewardPlayer, Action onRewardFail,
                                   Action keepReward, Question isStillWanted) {
    if (isAdRequestInProgress || !HasRewardedVideo()) {
        if (onRewardFail)
            onRewardFail();
        return;
    }
    rewardedVideoLastLocation = location;
    rewardedVideoLastLocation.ViewCount = RewardedVideoAdCounter++;
    promise = {.toReward = std::move(rewardPlayer),
               .adCloseWithoutReward = std::move(onRewardFail),
               .toKeep = std::move(keepReward),
               .isStillWanted = std::move(isStillWanted)};
    isAdRequestInProgress = true;
    LocalAnalytics::SetRewardedVideoSeen(true);
    Prepare();
    promise.showing = RewardedVideoAds::Instance().ShowAd(bool(promise.toReward));
}

void AdDirector::VideoOpened(AdNetwork network) {
    AdvManager::LastAdNetwork() = NameOf(network);
    AdOpen();
}

/// The game may end before the player is back.
void AdDirector::VideoEarned(int showing) {
    lastRewardedShown = App().clock.realTime;
    if (showing == unkept.showing)
        return VideoEarnedLate();
    if (showing != promise.showing || std::exchange(promise.awardReward, true))
        return; // told twice
    AdvManager::OnRewardedVideoAdSeen();
    if (promise.toKeep)
        promise.toKeep();
    App().obscuredStore->Secure(); // nobody shows it again
}

void AdDirector::VideoEarnedLate() {
    const Promise late = std::exchange(unkept, {});
    AdvManager::OnRewardedVideoAdSeen();
    if (late.toKeep)
        late.toKeep();
    App().obscuredStore->Secure();
    if (!isAdRequestInProgress && late.isStillWanted && late.isStillWanted())
        late.toReward();
    else
        AdvManager::RewardLeft();
}

void AdDirector::VideoClosed(AdNetwork network) {
    AdClosed();
    CacheVideo(NEXT_CACHE);
    Delay(REWARD_CHECK, [this, network] { Settle(NameOf(network)); });
    AdvManager::VideosChanged();
}

/// One of the two, once. Whoever is called may ask for the next video.
void AdDirector::Settle(const std::string& network) {
    isAdRequestInProgress = false;
    const Promise settled = std::exchange(promise, {});
    if (settled.awardReward) {
        if (settled.toReward)
            settled.toReward();
        return;
    }
    unkept = settled;
    if (!settled.adCloseWithoutReward)
        return;
    ZibFirebaseAnalytics::SendRewardedAdCancelledHit(Constants::Analytics::Ads::VIDEO, network,
                                                     rewardedVideoLastLocation);
    settled.adCloseWithoutReward();
}

void AdDirector::VideoFailedToShow(AdNetwork network, const std::string&) {
    AdClosed();
    promise.awardReward = false;
    if (promise.toReward) // else the player has asked for none
        ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_AD_IS_LOADING)); // the next one does
    Settle(NameOf(network));
    AdvManager::VideosChanged(); // there is none until the next one has come
}

void AdDirector::VideoPaid(AdNetwork network, double revenue, const std::string& precision) {
    GoalManager::Instance()->AdPaid(
        {AdFormat::Video, NameOf(network), rewardedVideoLastLocation, revenue, precision});
}

bool AdDirector::ShowAd(AdLocation location, float delay) {
    return Interstitials::Instance()->ShowAd(location, delay);
}

// --- The screen is somebody else's

void AdDirector::Prepare() {
    AdvManager::LastAdNetwork() = NameOf(AdNetwork::None);
    App().Service<AdService>().isMuted = !ZibSetting::Instance()->userSetting.musicOn;
}

void AdDirector::AdOpen() {
    if (std::exchange(isAdShowing, true))
        return;
    BgMusicManager::Instance()->Mute();
    TimeScalor::Instance()->StopTime();
}

void AdDirector::AdClosed() {
    if (!std::exchange(isAdShowing, false))
        return;
    TimeScalor::Instance()->StartTime();
    BgMusicManager::Instance()->UnMute();
}

void AdDirector::FakeAdClose() {
    AdClosed();
    Delay(REWARD_CHECK, [this] { Settle("FakeAds"); });
}

} // namespace orbrush
