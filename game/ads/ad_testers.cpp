#include "game/ads/ad_testers.h"

#include "game/ads/ads_settings.h"
#include "game/ads/fake_test_ads.h"
#include "game/ads/interstitials.h"
#include "game/ads/screen_ads.h"
#include "game/core/log.h"
#include "game/core/testers/tester_commands.h"
#include "game/services/adv_manager.h"
#include "game/ui/popup/dialog.h"
#include "platform/ads/ad_service.h"

namespace orbrush {
namespace {

void Add(TesterCommands::Command command) {
    command.group = "Ads";
    command.page = TesterPage::Makers;
    TesterCommands::Add(std::move(command));
}

/// What is at hand of each kind, and what speaks against another one.
void TestAds() {
    const ZibGoogleMobileAdsSettings& settings = ZibGoogleMobileAdsSettings::Instance();
    const auto tell = [](const char* kind, bool isReady, const std::string& unitId) {
        const std::optional<AdError> problem = AdService::WhyNone(unitId);
        return std::string(kind) + (isReady ? "ready" : "none yet") +
               (problem ? ", " + problem->message : "") + "\n";
    };
    if (const std::optional<AdError> problem = AdService::WhyNone(settings.GetRewardedVideoID()))
        ZibLog::Error("Failed to open Ad Inspector: " + problem->message);
    else
        ZibLog::Info("Ad Inspector opened successfully.");
    ZibDialog::Instance()->Show(
        {.text = tell("Video: ", RewardedVideoAds::Instance().IsAdReady(), settings.GetRewardedVideoID()) +
                 tell("Break: ", InterstitialAds::Instance().IsAdReady(), settings.GetInterstitialID()) +
                 "Last from: " + AdvManager::LastAdNetwork(),
         .title = "Ads",
         .buttonsText = {"OK"}});
}

void OnWinScreenAdsExperiment() {
    std::string& variant = WinScreenAdsExperiment();
    variant = variant == "Normal" ? "VariantA" : variant == "VariantA" ? "VariantB" : "Normal";
}

} // namespace

std::string& WinScreenAdsExperiment() {
    struct Chosen {
        std::string variant = "Normal";
    };
    return App().Service<Chosen>().variant;
}

void JoinAdTesters() {
    const AdPlacement placement{"testgui"};
    Add({.name = "Inspector", .run = TestAds, .closesConsole = true});
    Add({.name = "A break",
         .run = [placement] { Interstitials::Instance()->ShowInterstitial(placement, 0); },
         .closesConsole = true});
    Add({.name = "A video",
         .run = [placement] { AdvManager::ShowRewardedVideo(placement, nullptr); },
         .closesConsole = true});
    Add({.name = "Test ad",
         .run = [] { FakeTestAds::Instance()->ShowInterstitialAds(); },
         .closesConsole = true});
    Add({.name = "Test video",
         .run = [] { FakeTestAds::Instance()->ShowRewardedAds(); },
         .closesConsole = true});

    TesterCommands::AddSwitch("Ads", "Disable Premium ", DisablePremiumFactor, TesterPage::Makers);
    TesterCommands::AddSwitch("Ads", " RM: ", TestRewardMultiplier, TesterPage::Makers);
    Add({.name = "WSAE", .run = OnWinScreenAdsExperiment, .label = [] {
             return "WSAE : " + WinScreenAdsExperiment();
         }});
}

} // namespace orbrush
