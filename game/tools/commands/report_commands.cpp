#include "game/core/crashlytics.h"
#include "game/core/log.h"
#include "game/core/net/download_image.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/version.h"
#include "game/reminders/local_notifications.h"
#include "game/services/config/config_downloader.h"
#include "game/services/constants.h"
#include "game/services/fire.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/analytics_manager.h"
#include "game/services/reports/attribution.h"
#include "game/tools/commands/commands.h"
#include "game/ui/popup/toast.h"

#include <stdexcept>

namespace orbrush {
namespace {

void AddToMakers(TesterCommands::Command command) {
    command.page = TesterPage::Makers;
    TesterCommands::Add(std::move(command));
}

// --- What the makers are told

void EnableAnalyticsForTesters() {
    if (!ZibFire::IsReady())
        return;
    EnhancedDebugTool::Now().TestAnalytics ^= true;
    ZibFireAnalyticsManager::Instance()->SetTester();
}

void SendHits() {
    for (const char* number : {"1", "2", "3", "4"})
        ZibFirebaseAnalytics::SendEventHit(std::string("Action-") + number, "SingleTesting",
                                           std::string("Label-") + number);
}

/// Those of the games that the makers advertise: whether pictures come from the web.
void DownloadPictures() {
    const ConfigDownloader::Config& config = ConfigDownloader::Instance()->config();
    const auto tell = [](const std::string& text) {
        ZibLog::Info(text);
        ZibToast::Instance()->ShowAtOnce(text);
    };
    if (config.toPromote.empty())
        tell("There is no picture to download");
    for (const PromoApp& app : config.toPromote)
        for (const std::string& url : app.iconUrls)
            DownloadImage::Instance()->Download(config.PromoAppDir + url, [=](const Picture& picture) {
                tell("Photo downloaded: " + url +
                     (DownloadImage::IsValidTex2D(picture) ? "" : ", but it is none"));
            });
}

void AddReports() {
    AddToMakers({.group = "Reports", .name = "Analytics:\n", .run = EnableAnalyticsForTesters, .isOn = [] {
                     return EnhancedDebugTool::Now().TestAnalytics;
                 }});
    AddToMakers({.group = "Reports", .name = "Four events", .run = SendHits});
    AddToMakers({.group = "Reports", .name = "Pictures", .run = DownloadPictures, .closesConsole = true});
    AddToMakers({.group = "Reports", .name = "A purchase", .run = [] {
                     SingularSdkManager::ReportIAP({.productId = "TestProductId",
                                                    .name = "TestPRoductName",
                                                    .source = "TestPurchaseSource",
                                                    .revenueShare = 0.1,
                                                    .tier = 1});
                 }});
    AddToMakers({.group = "Reports", .name = "A paid ad", .run = [] {
                     SingularSdkManager::ReportAdPaid({.format = AdFormat::Native,
                                                       .network = "TestNetwork",
                                                       .placement = {"Testing"},
                                                       .revenue = 0.1,
                                                       .precision = "TestPrecision",
                                                       .currency = "Test"});
                 }});
}

// --- Crashes

/// Whoever called it survives it, and reports it.
void EnableCrashlyticsForTesters() {
    throw std::runtime_error("test exception please ignore");
}

void CrashlyticsTesting() {
    try {
        throw std::runtime_error(Constants::Levels::IsGame()
                                     ? std::string("Testing Throwing exception through ") + APP_VERSION
                                     : "Inside Try Block");
    } catch (const std::exception& error) {
        ZibLog::Warn(error.what());
        ZibFirebaseCrashlytics::SendLog("<Log Message Here>");
    }
}

// --- Reminders

/// Each comes in ten seconds while it is on.
void OnNotificationTestClicked() {
    LocalNotifications& reminders = *LocalNotifications::Instance();
    reminders.isTest ^= true;
    reminders.ForceInit();
    reminders.DummyMissYou();
}

} // namespace

void AddReportCommands() {
    AddReports();
    AddToMakers({.group = "Reports", .name = "An exception", .run = EnableCrashlyticsForTesters});
    AddToMakers({.group = "Reports", .name = "A caught one", .run = CrashlyticsTesting});
    AddToMakers({.group = "Reports", .name = "Notify Test", .run = OnNotificationTestClicked, .label = [] {
                     return std::string("Notify Test: \n") +
                            (LocalNotifications::Instance()->isTest ? "On" : "Off");
                 }});
}

} // namespace orbrush
