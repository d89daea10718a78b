#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"

#include <string>

namespace orbrush {

struct SocialResult;

/// The one door to the social network. A log-in lasts until the player signs out; each run of the game
/// passes it on anew, as soon as it is online:
///
///     FacebookManager::OnLogin.Add(this, &FriendList::Show);
///     FacebookManager::Instance()->Login();
class FacebookManager : public ZibSingleton<FacebookManager> {
public:
    static constexpr Notice<> OnLogin;
    static constexpr Notice<> OnLogout;
    /// A moment after OnLogin, for what is no hurry.
    static constexpr Notice<> LoginSettled;

    bool IsLoggedIn() const;
    /// Both are empty while nobody is signed in.
    std::string UserId() const;
    std::string TokenString() const;
    bool IsValidLogin() const;
    /// Known from before, without having asked the player.
    bool IsSilentLogin() const { return isSilent; }
    bool HasGrantedFriendsPermissions() const;
    /// Empty until the profile is here.
    std::string GetMyName() const;

    void Login();
    /// Asks again who has signed in without showing their friends.
    void LoginWithFriendsPermission();
    void Logout();

    void Init() override;

private:
    void OnInit();
    void AskToSignIn();
    void OnAuth(const SocialResult& result);
    void LoggedIn();
    Routine AfterLogin();
    void OnUserDataLoaded(const SocialResult& result);
    void OnFriendsDataLoaded(const SocialResult& result);

    bool isSilent = true;
};

} // namespace orbrush
