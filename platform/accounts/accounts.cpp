/*
 * Keeps who is signed in, on the device and in step with the account service. The constructor
 * restores the stored session and user and asks the service whether they still hold. Successful
 * replies about an account end in Become, which sets session and user, passes them to ServiceLine,
 * stores them and signals a change. The session also sorts out late replies: a request remembers
 * the one it started from, and if that has changed since, its reply no longer touches the account.
 */
#include "platform/accounts/accounts.h"

#include "engine/base/bytes.h"
#include "engine/base/crypto.h"
#include "engine/base/log.h"
#include "engine/store/obscured_store.h"

namespace orbrush {
namespace {

constexpr int UNKNOWN = 4; // a session that the service has forgotten

struct SessionRequest {
    std::string Session;
    std::optional<orbrush::Credential> Credential;
    static void Describe(Members& m) {
        m.Add("Session", &SessionRequest::Session);
        m.Add("Credential", &SessionRequest::Credential);
    }
};

struct MethodsRequest {
    std::string Email;
    orbrush::Credential Credential;
    static void Describe(Members& m) {
        m.Add("Email", &MethodsRequest::Email);
        m.Add("Credential", &MethodsRequest::Credential);
    }
};

struct MethodsReply : ServiceAnswer {
    std::vector<std::string> Providers;
    static void Describe(Members& m) {
        ServiceAnswer::Describe(m);
        m.Add("Providers", &MethodsReply::Providers);
    }
};

// Status 12 becomes EmailOfAnother. A failure with a number outside the list becomes Refused, so a
// new problem needs its place here as well as in the enum and in NamesOf.
Accounts::Problem ProblemOf(const ServiceAnswer& answer) {
    using enum Accounts::Problem;
    for (const Accounts::Problem known :
         {Unreachable, LoginOfAnother, WrongPassword, EmailOfAnother, OtherLogins, LoginPresent})
        if (answer.Status == int(known))
            return known;
    return answer.Succeeded() ? None : Refused;
}

} // namespace

std::vector<IntegerType::Name> NamesOf(Accounts::Problem) {
    return {{"Unreachable", -1},    {"None", 0},           {"Refused", 1},
            {"LoginOfAnother", 10}, {"WrongPassword", 11}, {"EmailOfAnother", 12},
            {"OtherLogins", 13},    {"LoginPresent", 14}};
}

void Credential::Describe(Members& m) {
    m.Add("Provider", &Credential::Provider);
    m.Add("Token", &Credential::Token);
    m.Add("Email", &Credential::Email);
    m.Add("Password", &Credential::Password);
}

void Accounts::User::Describe(Members& m) {
    m.Add("UserId", &User::UserId);
    m.Add("Name", &User::Name);
    m.Add("Email", &User::Email);
    m.Add("Providers", &User::Providers);
}

struct Accounts::Reply : ServiceAnswer {
    User Account;
    static void Describe(Members& m) {
        ServiceAnswer::Describe(m);
        m.Add("Account", &Reply::Account);
    }
};

// A session without a user is an anonymous start that hasn't been answered yet.
struct Accounts::Stored {
    std::string session;
    std::optional<User> user;
    static void Describe(Members& m) {
        m.Add("session", &Stored::session);
        m.Add("user", &Stored::user);
    }
};

Accounts::Accounts() {
    const std::string text = App().obscuredStore->GetText(STORED);
    // Text that can't be read throws before session and user are set, and the game goes on as if
    // nobody had been signed in.
    try {
        if (!text.empty()) {
            const Stored stored = FromJsonText<Stored>(text);
            session = stored.session;
            user = stored.user;
        }
    } catch (const std::exception&) {
        LogError("Who was signed in can't be read.");
    }
    if (!user)
        return;
    // Set before asking, because the request itself goes out with an empty session.
    App().Service<ServiceLine>().caller = {user->UserId, session, user->HasLogin()};
    AskForCurrent();
}

/// Once a start: the account may have got other logins on another device, or be gone.
void Accounts::AskForCurrent() {
    AskService<Reply>("/AccountAPI/current", SessionRequest(), [this, asked = session](const Reply& reply) {
        if (IsStale(asked))
            return;
        if (reply.Succeeded() && !reply.Account.UserId.empty()) {
            Become(session, reply.Account);
            // Raised before the signal, so that a listener who asks IsConfirmed gets true.
            isConfirmed = true;
            return Confirmed();
        }
        if (reply.Status != UNKNOWN)
            return; // whatever it is, the player stays who he is
        LogWarning("The service doesn't know this account any more.");
        session.clear();
        SignInAnonymously([](Problem) {});
    });
}

/// The session is drawn and kept before it is sent, so that a lost reply leaves no second account behind.
void Accounts::SignInAnonymously(Done done) {
    // A second call during a start returns without using its `done`; the first call's `done` is
    // told the result of each try.
    if (std::exchange(isBeginning, true))
        return;
    // A session left without a user is sent once more as it is. If somebody is signed in, a new
    // session is drawn and that account is left on this device.
    if (user || session.empty()) {
        session = ToHex(SecureRandomBytes(32));
        user.reset();
        Store();
        App().Service<ServiceLine>().caller = {};
    }
    BecomeAnonymous(done);
}

void Accounts::BecomeAnonymous(const Done& done) {
    AskService<Reply>("/AccountAPI/anonymous", SessionRequest{session, {}},
                      [this, done, asked = session](const Reply& reply) {
                          // The player has signed in or out meanwhile, so this start ends without
                          // a word and without another try.
                          if (IsStale(asked) || user)
                              return;
                          if (reply.Succeeded() && !reply.Account.UserId.empty()) {
                              Become(asked, reply.Account);
                              return done(Problem::None);
                          }
                          isOutOfReach = ProblemOf(reply) == Problem::Unreachable;
                          // Checks again when it runs, because the player may sign in or out
                          // during the 10 seconds of waiting. While it is set, IsAsking gives
                          // false.
                          tryAgain = [this, done, asked] {
                              if (!IsStale(asked) && !user)
                                  BecomeAnonymous(done);
                          };
                          nextTry = Tween().After(RETRY_GAP, [this] { TryAgain(); }).SetRealTime();
                          // Comes last, so that `done` may already call TryAgain.
                          done(ProblemOf(reply));
                      });
}

void Accounts::TryAgain() {
    // Without this the timer would ask a second time after the player has asked by hand. Taking
    // tryAgain out before the call makes a further TryAgain do nothing until this try has failed
    // too.
    nextTry.Cancel();
    isOutOfReach = false;
    if (const auto call = std::exchange(tryAgain, nullptr))
        call();
}

// The session stays the same; only the user's data are replaced. If the session has changed before
// the reply, the caller hears Refused.
void Accounts::Link(const Credential& credential, Done done) {
    AskService<Reply>("/AccountAPI/link", SessionRequest{{}, credential},
                      [this, done = std::move(done), asked = session](const Reply& reply) {
                          if (IsStale(asked))
                              return done(Problem::Refused);
                          if (reply.Succeeded())
                              Become(session, reply.Account);
                          done(ProblemOf(reply));
                      });
}

void Accounts::SignIn(const Credential& credential, Done done) {
    // The new session is adopted only when the service accepts the login. Until then, and after a
    // failure, the old account stays in use.
    const std::string newSession = ToHex(SecureRandomBytes(32));
    AskService<Reply>("/AccountAPI/signIn", SessionRequest{newSession, credential},
                      [this, done = std::move(done), newSession, asked = session](const Reply& reply) {
                          if (IsStale(asked))
                              return done(Problem::Refused);
                          if (reply.Succeeded())
                              Become(newSession, reply.Account);
                          done(ProblemOf(reply));
                      });
}

void Accounts::SignOut() {
    // Sent while the caller in ServiceLine is still the one who leaves. The answer is ignored, so
    // the device forgets the account even when nobody can be reached.
    if (user)
        AskService<ServiceAnswer>("/AccountAPI/signOut", SessionRequest(), [](const ServiceAnswer&) {});
    isBeginning = false;
    // With the session gone, replies still on their way and a waiting anonymous try count as stale
    // and can't bring the old account back.
    session.clear();
    user.reset();
    App().Service<ServiceLine>().caller = {};
    Store();
    StateChanged();
}

void Accounts::FetchProviders(const std::string& email, const Credential& proof,
                              std::function<void(const std::vector<std::string>&)> done) {
    AskService<MethodsReply>("/AccountAPI/methods", MethodsRequest{email, proof},
                             [done = std::move(done)](const MethodsReply& reply) {
                                 // After a failure `done` isn't called at all.
                                 if (reply.Succeeded())
                                     done(reply.Providers);
                             });
}

void Accounts::Become(const std::string& newSession, const User& newUser) {
    // Compared before the old values are overwritten. Going from no providers to "google" is news;
    // a changed Name alone is stored without a signal.
    const bool isNews = !user || user->UserId != newUser.UserId || user->Providers != newUser.Providers ||
                        newSession != session;
    isBeginning = false;
    session = newSession;
    user = newUser;
    App().Service<ServiceLine>().caller = {user->UserId, session, user->HasLogin()};
    Store();
    // Signalled last, so that listeners find the new user set and stored.
    if (isNews)
        StateChanged();
}

void Accounts::Store() const {
    App().obscuredStore->SetText(STORED, ToJsonText(Stored{session, user}));
}

} // namespace orbrush
