#pragma once

#include "engine/motion/tween.h"
#include "engine/object/signal.h"
#include "platform/accounts/service_calls.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace orbrush {

/// One way into an account.
struct Credential {
    std::string Provider;        // "google", "facebook" ..., or PASSWORD
    std::string Token;           // of a provider
    std::string Email, Password; // of an e-mail login
    static void Describe(Members& members);
};

/// The player's account at the makers' service, reached by App().Service<Accounts>(). It begins anonymous and
/// keeps its id for ever; logins are linked to it, and by them other devices find it. Who is signed in is
/// known at once when the game starts, also without a network.
class Accounts {
public:
    static constexpr const char* PASSWORD = "password"; // the provider of e-mail logins
    static constexpr const char* STORED = "Accounts.Current";
    static constexpr float RETRY_GAP = 10; // seconds, until there is an account

    struct User {
        std::string UserId, Name, Email;
        std::vector<std::string> Providers;
        bool HasLogin() const { return !Providers.empty(); }
        static void Describe(Members& members);
    };
    /// Why something failed, by the service's own numbers.
    enum class Problem {
        Unreachable = ServiceAnswer::UNREACHABLE,
        None = 0,
        Refused = 1,
        LoginOfAnother = 10,
        WrongPassword = 11,
        EmailOfAnother = 12,
        OtherLogins = 13,
        LoginPresent = 14,
    };
    using Done = std::function<void(Problem)>;

    Accounts();

    /// None until the first account has begun.
    const std::optional<User>& CurrentUser() const { return user; }
    /// Somebody else is signed in, or the same has other logins.
    Signal<> StateChanged;
    /// The service has told at the start who is signed in, and by which logins.
    Signal<> Confirmed;
    bool IsConfirmed() const { return isConfirmed; }

    /// Tries on until it is done; that nobody can be reached is told each time.
    void SignInAnonymously(Done done);
    /// While there is no account: asks now, and not only when the next try is due.
    void TryAgain();
    /// There is no account because nobody could be asked for one.
    bool IsOutOfReach() const { return !user && isOutOfReach; }
    /// There is no account because the answer is still on its way.
    bool IsAsking() const { return !user && isBeginning && !tryAgain; }
    /// Adds a login to the account.
    void Link(const Credential& credential, Done done);
    /// Goes to the account that the login belongs to. Without one, it begins a new one.
    void SignIn(const Credential& credential, Done done);
    void SignOut();
    /// By which providers the owner of an address signs in. The credential proves that this is the player.
    void FetchProviders(const std::string& email, const Credential& proof,
                        std::function<void(const std::vector<std::string>&)> done);

private:
    struct Reply;
    struct Stored;
    void AskForCurrent();
    void BecomeAnonymous(const Done& done);
    void Become(const std::string& newSession, const User& newUser);
    void Store() const;
    bool IsStale(const std::string& itsSession) const { return itsSession != session; }

    std::string session;
    std::optional<User> user;
    bool isBeginning = false; // an anonymous account is on its way
    bool isOutOfReach = false;
    TweenHandle nextTry;
    std::function<void()> tryAgain; // at the next try, or before
    bool isConfirmed = false;
};

std::vector<IntegerType::Name> NamesOf(Accounts::Problem);

} // namespace orbrush
