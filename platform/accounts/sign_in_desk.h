#pragma once

#include "engine/object/signal.h"
#include "platform/accounts/code_answer.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace orbrush {

class Members;

/// Somebody as a provider of logins knows them.
struct ProviderAccount {
    std::string Subject, Name, Email;
    std::string Token; // proves it to the makers' service
    static void Describe(Members& members);
};

/// Where players sign in with the accounts that they have elsewhere: one desk for all such companies, reached
/// by App().Service<SignInDesk>(). It is a stand-in. The player proves an address of his by a code that is
/// sent there, so that nobody signs in as somebody else, and from then on is known on this device.
class SignInDesk {
public:
    static constexpr const char *FACEBOOK = "facebook", *GOOGLE = "google", *PLAY_GAMES = "playgames";
    static constexpr const char* STORED = "SignInDesk.Known";

    struct Result {
        bool isCancelled = false;
        std::string error; // empty: none
        ProviderAccount account;
        std::vector<std::string> permissions; // that the player has given
        bool Succeeded() const { return !isCancelled && error.empty(); }
    };
    using Done = std::function<void(const Result&)>;

    SignInDesk();

    /// Who is signed in, also from an earlier run; null while nobody is.
    const ProviderAccount* Current(const std::string& provider) const;
    /// Asks the player, also when somebody is signed in.
    void SignIn(const std::string& provider, const std::vector<std::string>& permissions, Done done);
    void SignOut(const std::string& provider);

    // --- For who shows the player what is asked
    struct Question {
        std::string provider;
        std::vector<std::string> permissions; // that are wanted
        Done done;
    };
    const std::optional<Question>& OpenQuestion() const { return question; }
    Signal<> QuestionChanged;
    /// Who has signed in here before; null when nobody has.
    const ProviderAccount* Known() const;
    /// Whether the letter is on its way.
    void SendCode(const std::string& email, std::function<void(CodeAnswer)> done);
    /// Whether it was the right one; then the player is Known, by that name.
    void CheckCode(const std::string& email, const std::string& code, const std::string& name,
                   std::function<void(CodeAnswer)> done);
    void Remember(const ProviderAccount& account);
    void ForgetKnown();
    void Confirm(const std::vector<std::string>& permissions); // as the one who is Known
    void Cancel() { Answer({.isCancelled = true}); }
    void Fail() { Answer({.error = "The provider can't do this now."}); }

private:
    struct Entry {
        ProviderAccount account;
        bool isSignedIn = false;
        static void Describe(Members& members);
    };
    void Answer(const Result& result);
    void Store() const;

    std::map<std::string, Entry> entries; // by provider
    std::optional<Question> question;
};

} // namespace orbrush
