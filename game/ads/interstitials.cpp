#include "game/ads/interstitials.h"

#include "engine/store/obscured_store.h"
#include "game/ads/ad_audience.h"
#include "game/ads/ad_director.h"
#include "game/ads/ad_switches.h"
#include "game/ads/screen_ads.h"
#include "game/ads/ump_manager.h"
#include "game/economy/subscription_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/level/ending/won_level.h"
#include "game/level/gameplay_controller.h"
#include "game/level/level_news.h"
#include "game/map/show_ad_popup.h"
#include "game/services/config/config_downloader.h"
#include "game/services/config/remote_value.h"
#include "game/services/low_memory_trigger.h"
#include "game/services/reports/goal_manager.h"
#include "game/services/reports/local_analytics.h"

namespace orbrush {
namespace {

const RemoteNumber AD_GAP("ad_gap", 100); // seconds from one to the next
const RemoteSwitch FORCE_CONVERT_INTERSTITIAL("force_convert_interstitial", true);
constexpr float NEXT_CACHE = 5; // seconds after one was closed

struct LocationRule {
    int ConfigDownloader::Config::Setting::*level;
    float minutes; // of play in all
};

const LocationRule& RuleOf(AdLocation location) {
    using Setting = ConfigDownloader::Config::Setting;
    static const LocationRule RULES[] = {{&Setting::AdLevelQuest, 20},
                                         {&Setting::AdLevelSpinWheel, 20},
                                         {&Setting::AdLevelLocalGift, 20},
                                         {&Setting::AdLevelMap, 20},
                                         {&Setting::AdLevelMenu, 40}};
    return RULES[int(location)];
}

const char* NameOfLocation(AdLocation location) {
    static constexpr const char* NAMES[] = {"QUEST_COMPLETE", "SPIN_WHEEL", "LOCAL_GIFT", "MAP_FORCE",
                                            "MENU_SCREEN"};
    return NAMES[int(location)];
}

bool IsLevelPlayed() {
    return GameplayController::HasInstance() && !GameplayController::Instance()->gameEnded;
}

/// The map's greeting goes on when it is over, or when none has come.
ShowAdPopup::Wait ShowOnEntering() {
    constexpr double TIME_TO_OPEN = 0.5;
    if (!Interstitials::Instance()->ShowAd(AdLocation::MAP_FORCE, 0))
        return ShowAdPopup::NOTHING;
    return [latest = App().clock.realTime + TIME_TO_OPEN] {
        return App().clock.realTime > latest && !AdDirector::Instance()->IsAdShowing();
    };
}

} // namespace

void Interstitials::Init() {
    AdSkipCounter = App().obscuredStore->GetInt(AD_SKIP_COUNTER);
    InterstitialAds& ads = InterstitialAds::Instance();
    ads.OnAdOpened.Add(this, &Interstitials::Opened);
    ads.OnAdClosed.Add(this, &Interstitials::Closed);
    ads.OnAdFailedToShow.Add(this, &Interstitials::FailedToShow);
    ads.OnAdRevenuePaidEvent.Add(this, &Interstitials::Paid);
    RewardedVideoAds::Instance().OnAdOpened.Add(this, [this](AdNetwork) { AdSkipCounter = 0; });
    ZibLowMemoryTrigger::Instance()->OnLowMemoryEvent.Add(this, &Interstitials::LowMemory);
    LevelNews::Won(WinStep::Over).Add(this, &Interstitials::LevelWon);
    ShowAdPopup::Ask(MapStep::Advertisement, ShowOnEntering);
    ShowAdPopup::Offers().premiumFactor = &AdAudience::GetPremimumFactor;
    ShowAdPopup::Offers().advertisement = {&AdAudience::CanShowAds, [] { Instance()->ShowOnMap(); }};
}

void Interstitials::RefreshPause() {
    App().obscuredStore->SetInt(AD_SKIP_COUNTER, AdSkipCounter);
}

// --- When

float Interstitials::SecondsSinceLast() const {
    return float(App().clock.realTime - lastInterstitialShown);
}

bool Interstitials::CanShowAd(AdLocation location) const {
    const LocationRule& rule = RuleOf(location);
    return SecondsSinceLast() >= float(AD_GAP) && App().clock.realTime >= FIRST_AD_DELAY &&
           AdAudience::GetPremimumFactor() == 0 &&
           UnlockManager::MaxLevelUnlocked() >= ConfigDownloader::Instance()->config().setting.*rule.level &&
           LocalAnalytics::GetTotalTimePlayed() >= double(rule.minutes);
}

bool Interstitials::ShowAd(AdLocation location, float delay) {
    if (!AdAudience::CanShowAds() || !CanShowAd(location))
        return false;
    ShowInterstitial({NameOfLocation(location)}, delay);
    return true;
}

/// Those who play a lot see them a little more often.
void Interstitials::ShowOnMap() {
    constexpr float LESS = 0.85f;
    constexpr int MANY_SESSIONS = 15, MANY_DAYS = 5;
    const float gap = float(AD_GAP) * (LocalAnalytics::GetAppSessionCount() > MANY_SESSIONS ? LESS : 1) *
                      (LocalAnalytics::GetTotalDaysPlayed() > MANY_DAYS ? LESS : 1);
    if (SecondsSinceLast() > gap && AdAudience::CanShowAds())
        ShowInterstitial({"MAP"}, 0);
}

// --- One at hand

void Interstitials::CacheInterstitial(float delay) {
    InterstitialAds& ads = InterstitialAds::Instance();
    if (!AdDirector::Instance()->CanLoad() || ads.IsAdReady() || !ENABLE_INTERSTITIAL_ADS ||
        AdAudience::AreAdsDisabled())
        return;
    cacheInterstitial.Cancel();
    cacheInterstitial = Tween(this).After(delay, [&ads] {
        if (AdDirector::Instance()->CanLoad() && !AdDirector::Instance()->IsAdShowing())
            ads.LoadAd();
    });
}

bool Interstitials::HasInterstitial() {
    const bool isReady = InterstitialAds::Instance().IsAdReady();
    if (!isReady)
        CacheInterstitial(0);
    return isReady;
}

// --- Showing one

void Interstitials::ShowInterstitial(const AdPlacement& location, float delay) {
    const auto show = [this, location] {
        if (!ShowInterstitialNow(location))
            ++AdSkipCounter;
    };
    if (delay > 0)
        Tween(this).After(delay, show).SetRealTime();
    else
        show();
}

/// Now and then a video takes its place, which is worth more.
bool Interstitials::ShallConvertToRewarded() const {
    constexpr int FIRST_LEVEL = 51;
    return FORCE_CONVERT_INTERSTITIAL && AdvManager::HasRewardedVideo() &&
           UnlockManager::MaxLevelUnlocked() >= FIRST_LEVEL &&
           App().clock.realTime - AdDirector::Instance()->LastRewardedShown() > REWARDED_VIDEO_EXPECTED_GAP;
}

/// One may be at hand from before the question for consent came, which it would cover.
bool Interstitials::ShowInterstitialNow(AdPlacement location) {
    if (SubscriptionManager::IsGoldenSubscriptionActive() || AdAudience::AreAdsDisabled() ||
        !AdAudience::CanShowAds() || !UMPManager::CanRequestAds() || IsLevelPlayed())
        return false;
    if (interstitialShown && ShallConvertToRewarded()) {
        interstitialShown = false;
        location.Type = "REWARDED-FROM-INTER-CONDITIONAL-" + location.Type;
        AdvManager::ShowRewardedVideo(location, nullptr);
        lastInterstitialShown = App().clock.realTime;
        return true;
    }
    interstitialShown = true;
    if (InterstitialAds::Instance().IsAdReady()) {
        interstitialLastLocation = location;
        AdDirector::Instance()->Prepare();
        InterstitialAds::Instance().ShowAd();
        lastInterstitialShown = App().clock.realTime;
        return true;
    }
    const bool hasVideo = AdvManager::HasRewardedVideo();
    if (hasVideo) {
        location.Type = "REWARDED-FROM-INTER-FAIL-" + location.Type;
        AdvManager::ShowRewardedVideo(location, nullptr);
    }
    CacheInterstitial(0);
    return hasVideo;
}

// --- What becomes of it

void Interstitials::Opened(AdNetwork network) {
    AdvManager::LastAdNetwork() = NameOf(network);
    AdSkipCounter = 0;
    AdDirector::Instance()->AdOpen();
}

void Interstitials::Closed(AdNetwork) {
    AdDirector::Instance()->AdClosed();
    AdvManager::SetInterstitialClosedCount(AdvManager::InterstitialClosedCount() + 1);
    CacheInterstitial(NEXT_CACHE);
}

void Interstitials::FailedToShow(AdNetwork, const std::string&) {
    AdDirector::Instance()->AdClosed();
}

void Interstitials::Paid(AdNetwork network, double revenue, const std::string& precision) {
    GoalManager::Instance()->AdPaid(
        {AdFormat::Interstitial, NameOf(network), interstitialLastLocation, revenue, precision});
}

/// The game stands still until one that is seen has told of its end.
void Interstitials::LowMemory() {
    InterstitialAds& ads = InterstitialAds::Instance();
    if (AdAudience::AreAdsDisabled() && !ads.isAdShowing)
        ads.DestroyAd();
}

} // namespace orbrush
