#include "service/accounts/accounts.h"

#include "engine/base/crypto.h"
#include "service/accounts/codes.h"
#include "service/accounts/logins.h"
#include "service/accounts/sessions.h"
#include "service/time_spans.h"

namespace orbrush::service {
namespace {

std::string DrawUserId() {
    constexpr std::string_view LETTERS = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    std::string id;
    while (id.size() < 28)
        for (const unsigned char byte : SecureRandomBytes(28))
            if (byte < 4 * LETTERS.size() && id.size() < 28) // the others would make some letters likelier
                id += LETTERS[byte % LETTERS.size()];
    return id;
}

std::string BeginAccount(const Call& call) {
    const auto allow = [&](const char* what, size_t times, int64_t seconds) {
        return call.machine.empty() ||
               call.common.rates.AllowFrom(call.machine, what, times, seconds, call.Now());
    };
    if (!allow("accounts", 20, HOUR) || !allow("accounts of a day", 100, DAY))
        throw HttpRefusal(429, "too many new accounts");
    const std::string account = DrawUserId();
    call.Run("INSERT INTO accounts VALUES (?, ?, ?, ?)", {call.gameId, account, Login::NAMELESS, call.Now()});
    return account;
}

Reply Describe(const Call& call, const std::string& account) {
    const auto name = call.Run("SELECT Name FROM accounts WHERE UserId = ?", {account});
    Reply description = {{"UserId", account}, {"Name", name.at(0).Text(0)}};
    Reply providers = Reply::array();
    for (const auto& login :
         call.Run("SELECT Provider, Email FROM logins WHERE UserId = ? ORDER BY rowid", {account})) {
        providers.push_back(login.Text(0));
        if (!login.Text(1).empty() && !description.contains("Email"))
            description["Email"] = login.Text(1);
    }
    description["Providers"] = providers;
    return {{"Account", description}};
}

/// By the address: subjects change when the service has lost its key.
std::string OwnerOf(const Call& call, const Login& login) {
    const auto found = call.Run("SELECT UserId FROM logins WHERE GameId = ? AND Provider = ? AND Email = ?",
                                {call.gameId, login.provider, login.email});
    return found.empty() ? "" : found[0].Text(0);
}

bool IsEmailOfOthers(const Call& call, const std::string& email, const std::string& account) {
    return !call.Run("SELECT 1 FROM logins WHERE GameId = ? AND Email = ? AND UserId <> ?",
                     {call.gameId, email, account})
                .empty();
}

void AddLogin(const Call& call, const Login& login, const std::string& account) {
    call.Run("INSERT INTO logins VALUES (?, ?, ?, ?, ?)",
             {call.gameId, login.provider, login.subject, account, login.email});
    login.Name(call, account);
}

} // namespace

Reply BeginAnonymous(const Call& call) {
    const std::string session = Sessions::HashOf(call.Text("Session"));
    std::string account = Sessions::Use(call, session); // known when a reply was lost
    if (account.empty()) {
        account = BeginAccount(call);
        Sessions::Begin(call, session, account);
    }
    return Describe(call, account);
}

Reply CurrentAccount(const Call& call) {
    if (call.account.empty())
        throw Refusal(Why::Unknown, "unknown session");
    return Describe(call, call.account);
}

Reply LinkLogin(const Call& call) {
    const Login login = Login::ByCredential(call);
    const std::string owner = OwnerOf(call, login);
    if (owner.empty()) {
        if (!call.Run("SELECT 1 FROM logins WHERE UserId = ? AND Provider = ?",
                      {call.account, login.provider})
                 .empty())
            throw Refusal(Why::LoginPresent, "the account has such a login already");
        if (IsEmailOfOthers(call, login.email, call.account))
            throw Refusal(Why::EmailOfAnother, "the e-mail belongs to another account");
        AddLogin(call, login, call.account);
    } else if (owner != call.account) {
        throw login.IsByEmail() ? Refusal(Why::EmailOfAnother, "the e-mail belongs to another account")
                                : Refusal(Why::LoginOfAnother, "the login belongs to another account");
    }
    Codes::Prove(call, login.email);
    return Describe(call, call.account);
}

Reply SignIn(const Call& call) {
    const Login login = Login::ByCredential(call);
    const std::string session = Sessions::HashOf(call.Text("Session"));
    std::string account = OwnerOf(call, login);
    if (account.empty()) {
        if (IsEmailOfOthers(call, login.email, ""))
            throw login.IsByEmail() ? Refusal(Why::EmailOfAnother, "the e-mail belongs to another account")
                                    : Refusal(Why::OtherLogins, "the account exists with other logins");
        account = BeginAccount(call);
        AddLogin(call, login, account);
    }
    if (session != call.session)
        Sessions::Begin(call, session, account, call.session);
    return Describe(call, account);
}

Reply SignOut(const Call& call) {
    Sessions::End(call, call.session);
    return Reply::object();
}

} // namespace orbrush::service
