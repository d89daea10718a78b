#pragma once

#include "game/accounts/login/social_login.h"
#include "game/core/singleton.h"

namespace orbrush {

/// The services with which the player may have an account: one to sign in by, one with leaderboards. (The
/// social network is FacebookManager's.)
class SocialLoginManager : public ZibSingleton<SocialLoginManager> {
public:
    static Signal<>& OnGoogleLogin() { return Services().google.login; }
    static Signal<>& OnGoogleLogout() { return Services().google.logout; }
    static Signal<>& OnPlayGamesLogin() { return Services().playGames.login; }
    static Signal<>& OnPlayGamesLogout() { return Services().playGames.logout; }

    bool IsGoogleLoggedIn() const { return Google().IsConnected(); }
    bool IsValidGoogleLogin() const { return Google().IsValidLogin(); }
    bool IsSilentGoogleLogin() const { return Google().IsSilentLogin(); }
    std::string GoogleAuthToken() const { return Google().AuthToken(); }
    void SignInToGoogle() { Google().SignIn(); }
    void SignOutFromGoogle() { Google().SignOut(); }

    bool IsPlayGamesLoggedIn() const { return PlayGames().IsConnected(); }
    bool IsValidPlayGamesLogin() const { return PlayGames().IsValidLogin(); }
    bool IsSilentPlayGamesLogin() const { return PlayGames().IsSilentLogin(); }
    std::string PlayGamesAuthToken() const { return PlayGames().AuthToken(); }
    std::string PlayGamesPlayerId() const { return PlayGames().PlayerId(); }
    std::string PlayGamesPlayerName() const { return PlayGames().PlayerName(); }
    void SignInToPlayGames() { PlayGames().SignIn(); }

    /// As the service with the leaderboards knows the player; empty without an account there.
    std::string GetNativeUserName() const { return PlayGamesPlayerName(); }

    void SubmitScore(const std::string& leaderboard, int64_t score) const;
    /// Gets 0 for a player without a score, and isn't called when there is no answer.
    void GetCurrentPlayerScore(const std::string& leaderboard, std::function<void(int64_t)> callback) const;
    void ShowLeaderBoardsUI() const;
    void ShowAchievementsUI() const;

    void Init() override;
    void OnStarted() override;

private:
    struct Known {
        SocialLogin google{SignInDesk::GOOGLE}, playGames{SignInDesk::PLAY_GAMES};
    };
    static Known& Services() { return App().Service<Known>(); }
    static SocialLogin& Google() { return Services().google; }
    static SocialLogin& PlayGames() { return Services().playGames; }
};

} // namespace orbrush
