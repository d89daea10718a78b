/*
 * Ties two sign-in services to logging, reports, notifications and the leaderboards. Init
 * subscribes to their signals and leaves callbacks that fetch the player's id and name when they
 * are asked for, so the answers follow later log-ins. OnStarted then lets both services announce
 * an account that is still signed in. Scores are sent and read through the same AskLeaderboard
 * call, and the score passed decides which of the two it is.
 */
#include "game/accounts/login/social_login_manager.h"

#include "game/accounts/games/achievements_ui.h"
#include "game/accounts/leaderboard/leaderboard_ui.h"
#include "game/core/crashlytics.h"
#include "game/core/log.h"
#include "game/core/string_lib.h"
#include "game/reminders/local_notifications.h"
#include "game/services/reports/analytics_manager.h"
#include "game/services/reports/report_facts.h"
#include "game/services/reports/report_names.h"
#include "game/services/social/facebook_manager.h"

namespace orbrush {

void SocialLoginManager::Init() {
    OnGoogleLogin().Add(this, [] { ZibFirebaseCrashlytics::SendLog("Google Connect"); });
    OnGoogleLogout().Add(this, [] { ZibFirebaseCrashlytics::SendLog("Google DisConnect"); });
    OnPlayGamesLogin().Add(this, [] { ZibFirebaseCrashlytics::SendLog("PlayGames Connect"); });
    ReportFacts::All().identities[Constants::Firebase::UserProperties::GAME_SERVICE_ID] = [] {
        return Instance()->PlayGamesPlayerId();
    };
    // At log-in, because PlayGamesPlayerId is empty until there is an account.
    OnPlayGamesLogin().Add(this, [] { ZibFireAnalyticsManager::Instance()->SetFirebaseUserProperties(); });
    NotificationSources::All().playerName = [] {
        const std::string name = FacebookManager::Instance()->GetMyName();
        // The social network's name wins; without it the leaderboard service's name is used, which
        // may be empty too.
        return name.empty() ? SocialLoginManager::Instance()->GetNativeUserName() : name;
    };
}

void SocialLoginManager::OnStarted() {
    PlayGames().Initialize(); // when all who want to hear of it are there
    Google().Initialize();
}

void SocialLoginManager::SubmitScore(const std::string& leaderboard, int64_t score) const {
    ZibFirebaseCrashlytics::LastActivity("Leaderboard Client Submit Current Score with ID " + leaderboard);
    // The board that comes back isn't used here. That there is one tells that the service
    // answered, and this is all that gets logged.
    PlayGames().AskLeaderboard(leaderboard, score, [](const std::optional<Leaderboard>& board) {
        ZibLog::Info(">>>SubmitScore success: " + TrueOrFalse(board.has_value()));
    });
}

void SocialLoginManager::GetCurrentPlayerScore(const std::string& leaderboard,
                                               std::function<void(int64_t)> callback) const {
    ZibFirebaseCrashlytics::LastActivity("Leaderboard Client Get Current Player Score with ID " +
                                         leaderboard);
    // The 0 makes this a plain reading: only a score above 0 would raise the player's own.
    PlayGames().AskLeaderboard(leaderboard, 0,
                               [callback = std::move(callback)](const std::optional<Leaderboard>& board) {
                                   if (board)
                                       callback(board->Score);
                               });
}

void SocialLoginManager::ShowLeaderBoardsUI() const {
    ZibFirebaseCrashlytics::LastActivity("Leaderboard Client Show Leaderboard UI");
    LeaderboardUI::Open(PlayGames());
}

void SocialLoginManager::ShowAchievementsUI() const {
    AchievementsUI::Open();
}

} // namespace orbrush
