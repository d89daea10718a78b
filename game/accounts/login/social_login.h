#pragma once

#include "engine/app/application.h"
#include "engine/object/signal.h"
#include "platform/accounts/sign_in_desk.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace orbrush {

/// The best of each player, from the first on.
struct Leaderboard {
    struct Row {
        std::string Name;
        int64_t Score = 0;
        int Face = 0; // a number of AvatarSetter's
        static void Describe(Members& members);
    };
    int64_t Score = 0; // the player's own; 0 for none
    int Rank = 0;
    std::vector<Row> Table;
};

/// One of the services that players have an account with.
class SocialLogin {
public:
    explicit SocialLogin(const char* provider) : provider(provider) {}

    bool IsConnected() const { return Account() != nullptr; }
    /// With all that an account can be linked by.
    bool IsValidLogin() const { return !PlayerId().empty() && !AuthToken().empty(); }
    /// Known from an earlier run, without having asked the player in this one.
    bool IsSilentLogin() const { return isSilent; }
    std::string PlayerId() const { return IsConnected() ? Account()->Subject : ""; }
    std::string PlayerName() const { return IsConnected() ? Account()->Name : ""; }
    std::string PlayerEmail() const { return IsConnected() ? Account()->Email : ""; }
    std::string AuthToken() const { return IsConnected() ? Account()->Token : ""; }

    Signal<> login, logout;
    /// Tells of who is still signed in.
    void Initialize();
    void SignIn();
    void SignOut();

    /// By the game's name for it. With a score above 0 the player's own is raised to it first. Who isn't
    /// signed in can only look.
    void AskLeaderboard(const std::string& id, int64_t score,
                        std::function<void(const std::optional<Leaderboard>&)> done) const;

private:
    static SignInDesk& Desk() { return App().Service<SignInDesk>(); }
    const ProviderAccount* Account() const { return Desk().Current(provider); }

    const char* provider;
    bool isSilent = false;
};

} // namespace orbrush
