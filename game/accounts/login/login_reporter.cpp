#include "game/accounts/login/login_reporter.h"

#include "engine/store/obscured_store.h"
#include "game/accounts/login/fire_auth_manager.h"
#include "game/accounts/login/social_login_manager.h"
#include "game/core/store/preferences.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/services/reports/analytics.h"
#include "game/services/social/facebook_manager.h"

namespace orbrush {
namespace {
constexpr const char* DEFAULT = "Default"; // the network of who has signed in nowhere
} // namespace

void ZibLoginReporter::Init() {
    ReportLogin(DEFAULT);
    FacebookManager::LoginSettled.Add(this, &ZibLoginReporter::ReportFbLogin);
    SocialLoginManager::OnPlayGamesLogin().Add(this, &ZibLoginReporter::ReportPlayGamesLogin);
    ZibFireAuthManager::onLogin.Add(this, &ZibLoginReporter::ReportLast);
    ReportLast(); // of which the last run may not have come to tell
}

/// Facebook tells by itself.
void ZibLoginReporter::ReportLast() {
    if (ZibFireAuthManager::IsLastLogin(MyLoginProvider::EMAIL))
        ReportMailLogin();
    else if (ZibFireAuthManager::IsLastLogin(MyLoginProvider::GOOGLE))
        ReportGoogleLogin();
}

/// Each is done once by a mark of its own, so that a kill between them costs nobody his coins.
void ZibLoginReporter::Report(const std::string& network, ReasonLabel reason) {
    ReportLogin(network);
    GiveConnectionReward(reason);
}

void ZibLoginReporter::ReportLogin(const std::string& network) {
    const std::string key = PP_KEY_LOGIN_PRE + network;
    if (ZibPlayerPrefs::GetBool(key, false))
        return;
    ZibPlayerPrefs::SetBool(key, true);
    ZibFirebaseAnalytics::SendEventHit(network, "Login", "");
    if (network != DEFAULT)
        ZibFirebaseAnalytics::SendLoginHit(network);
}

bool ZibLoginReporter::HasReward() {
    return !App().obscuredStore->GetBool(REWARD_KEY);
}

void ZibLoginReporter::GiveConnectionReward(ReasonLabel login) {
    if (!HasReward())
        return;
    App().obscuredStore->Together([&] {
        App().obscuredStore->SetBool(REWARD_KEY, true);
        GiftManager::Instance()->AwardGiftImmediately(GiftReward(GiftType::GEMS, REWARD, login));
    });
}

} // namespace orbrush
