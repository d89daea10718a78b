#include "game/core/random.h"
#include "game/core/store/setting.h"
#include "game/core/testers/tester_commands.h"
#include "game/economy/buy_dialog.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/reason_label.h"
#include "game/services/config/user_device_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/tools/commands/commands.h"

#include <memory>

namespace orbrush {
namespace {

void AddToPlayer(TesterCommands::Command command) {
    command.page = TesterPage::Player;
    TesterCommands::Add(std::move(command));
}

// --- Who he is

constexpr TesterSwitch IsPaidUser{"PaidUserTestKEY"};

void SetPaidUser() {
    IsPaidUser.Set(!IsPaidUser());
    LocalAnalytics::Instance()->LocalData.IapRevenue = IsPaidUser() ? 1 : 0;
    LocalAnalytics::Instance()->Store();
}

void ResetIAP() {
    if (auto& purchases = ZibasAPIUserDeviceManager::Instance()->lastFetchPurchases)
        purchases->TierValue = 0;
    LocalAnalytics::Instance()->LocalData.TierValue = 0;
    LocalAnalytics::Instance()->Store();
}

void AddKinds() {
    TesterCommands::AddSwitch("Player", "Old User : ", EnhancedDebugTool::IsOldUnpaidUser,
                              TesterPage::Player);
    AddToPlayer({.group = "Player", .name = "Paid User : ", .run = SetPaidUser, .isOn = IsPaidUser});
    AddToPlayer({.group = "Player", .name = "Reset purchases", .run = ResetIAP});
    AddToPlayer({.group = "Player",
                 .name = "Tap to shoot: ",
                 .run = [] { ZibSetting::Instance()->userSetting.tapToShoot ^= true; },
                 .isOn = [] { return ZibSetting::Instance()->userSetting.tapToShoot; }});
    AddToPlayer({.group = "Player",
                 .name = "+ coins",
                 .runWith = [](int count) { GiftManager::Instance()->AddGems(count, ReasonLabel::Testing); },
                 .number = 100});
}

// --- What he is offered

/// V1 to V3. The offer itself is the first one whatever it says.
void OnSubscriptionVersion() {
    std::string& version = EnhancedDebugTool::Now().subscriptionVersion;
    version = version == "V1" ? "V2" : version == "V2" ? "V3" : "V1";
}

void AddOffers() {
    AddToPlayer(
        {.group = "Offers",
         .name = "ContinueIAP",
         .run = [] { ++EnhancedDebugTool::Now().ContinueIAP; },
         .label = [] { return "ContinueIAP " + std::to_string(EnhancedDebugTool::Now().ContinueIAP); }});
    AddToPlayer({.group = "Offers", .name = "Subscription", .run = OnSubscriptionVersion, .label = [] {
                     return "Subscription : " + EnhancedDebugTool::Now().subscriptionVersion;
                 }});
}

void AddBuyDialog() {
    const auto itemId = std::make_shared<std::string>("GemLarge");
    AddToPlayer({.group = "Offers",
                 .name = "Buy dialog",
                 .run =
                     [itemId] {
                         BuyDialog::Instance()->BuyItem(*itemId, "", "", false, "");
                         *itemId =
                             ZibRandom::pickRandom("GemSmall", "WelcomePack", "PremiumPack", "GemLarge");
                     },
                 .label = [itemId] { return "Buy " + *itemId; },
                 .closesConsole = true});
}

// --- The season in which he plays

void NextTheme() {
    std::optional<ThemeCode>& theme = SeasonalPackManager::ThemeForTest();
    theme = !theme || theme == ThemeCode::Easter ? ThemeCode::Regular : ThemeCode(int(*theme) + 1);
    SeasonalPackManager::Instance()->Refresh();
}

} // namespace

void AddPlayerCommands() {
    AddKinds();
    AddOffers();
    AddBuyDialog();
    AddToPlayer({.group = "Offers", .name = "Theme", .run = NextTheme, .label = [] {
                     const std::optional<ThemeCode> theme = SeasonalPackManager::ThemeForTest();
                     return theme ? NameOf(*theme) : "Theme";
                 }});
}

} // namespace orbrush
