#include "service/accounts/codes.h"

#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "platform/accounts/code_answer.h"
#include "service/time_spans.h"
#include "service/wire/machine.h"

#include <algorithm>

namespace orbrush::service {
namespace {

constexpr int MOST_TRIES = 3;

bool IsAddress(const std::string& text) {
    const size_t at = text.find('@'), dot = text.find('.', at);
    const auto isPart = [](std::string_view part, std::string_view signs) {
        return !part.empty() && std::all_of(part.begin(), part.end(), [&](unsigned char c) {
            return (c < 128 && std::isalnum(c)) || signs.find(char(c)) != signs.npos;
        });
    };
    return text.size() <= 254 && at != text.npos && dot != text.npos &&
           isPart(std::string_view(text).substr(0, at), "_.+-") &&
           isPart(std::string_view(text).substr(at + 1, dot - at - 1), "-") &&
           isPart(std::string_view(text).substr(dot + 1), "-.");
}

/// Whoever reads ada@example.org also gets what is sent to ada+1@example.org, and mostly to a.da@example.org.
std::string MailboxOf(const std::string& email) {
    const size_t at = email.find('@');
    std::string box = email.substr(0, std::min(email.find('+'), at));
    std::erase(box, '.');
    return box + email.substr(at);
}

/// Who calls from many places could guess on and on, and fill a mailbox. Strangers in a few places use up
/// only what all share: then the owner still gets a letter or two with a new device, wherever they haven't
/// been.
bool MayHaveAnother(const Call& call, const std::string& mailbox) {
    constexpr size_t IN_ONE_PLACE = 10, SHARED = 20, OWN = 2, IN_ALL = 60;
    const auto allow = [&](const std::string& who, size_t times) {
        return call.common.rates.Allow("codes for " + mailbox + who, times, DAY, call.Now());
    };
    if (!allow(" from " + call.machine, IN_ONE_PLACE))
        return false;
    const bool isOwn = allow(" from network " + NetworkOf(call.machine), OWN);
    return allow("", SHARED) || (isOwn && allow(" in all", IN_ALL - SHARED));
}

/// Accounts are free: who has many of them may still not write to ever more people, and learn who of them
/// plays. From one machine as many a day as there may be new accounts.
bool MayWriteToAnother(const Call& call) {
    constexpr size_t OF_AN_ACCOUNT = 10, FROM_A_MACHINE = 100;
    Rates& rates = call.common.rates;
    return rates.Allow("addresses " + call.account, OF_AN_ACCOUNT, DAY, call.Now()) &&
           (call.machine.empty() ||
            rates.AllowFrom(call.machine, "addresses", FROM_A_MACHINE, DAY, call.Now()));
}

std::string DrawCode() {
    std::string code;
    while (code.size() < CODE_LENGTH)
        for (const unsigned char byte : SecureRandomBytes(CODE_LENGTH))
            if (byte < 250 && code.size() < CODE_LENGTH) // the others would make some digits likelier
                code += char('0' + byte % 10);
    return code;
}

std::string HashOf(const Call& call, const std::string& email, const std::string& code) {
    return call.common.secrets.Of("code", call.session + email + code);
}

bool CanStillBeUsed(const Call& call, const std::string& email) {
    return !call.Run("SELECT 1 FROM codes WHERE Session = ? AND Email = ? AND Until > ? AND Tries < ?",
                     {call.session, email, call.Now() + MINUTE, int64_t(MOST_TRIES)})
                .empty();
}

bool IsOnOwnersDevice(const Call& call, const std::string& email) {
    const auto found = call.Run("SELECT 1 FROM logins JOIN devices USING (GameId, UserId) "
                                "WHERE GameId = ? AND Email = ? AND AdvId = ?",
                                {call.gameId, email, call.device});
    return !found.empty();
}

} // namespace

std::string Codes::AddressOf(const Call& call) {
    const std::string email = ToLower(call.Text("Username"));
    if (!IsAddress(email))
        throw Refusal(Why::Unsound, "no e-mail address");
    return email;
}

void Codes::Send(const Call& call, const std::string& email) {
    Rates& rates = call.common.rates;
    const int64_t now = call.Now();
    const std::string address = "address " + call.account + email;
    if (!rates.Knows(address, now) && !MayWriteToAnother(call))
        throw Refusal(Why::TooSoon, "too many addresses");
    rates.Allow(address, 1, DAY, now);
    // Nobody may keep others from their codes, so each account has its own, and its machine has more.
    const std::string mine = call.account + " " + email, here = "machine " + call.machine + " " + email;
    if (!rates.Allow("code " + mine, 1, 30, now) || !rates.Allow("codes " + mine, 5, HOUR, now) ||
        !rates.Allow("codes " + here, 20, HOUR, now) ||
        (!IsOnOwnersDevice(call, email) && !MayHaveAnother(call, MailboxOf(email)))) {
        if (CanStillBeUsed(call, email))
            return; // the player only came back to where it is typed
        throw Refusal(Why::TooSoon, "too soon for another code");
    }

    const std::string code = DrawCode();
    call.Run("INSERT OR REPLACE INTO codes VALUES (?, ?, ?, 0, ?)",
             {call.session, email, HashOf(call, email, code), now + 10 * MINUTE});
    call.Run("DELETE FROM codes WHERE Until < ?", {now});
    call.common.outbox.Send(email, "Your Orbrush code: " + code);
}

bool Codes::Check(const Call& call, const std::string& email, const std::string& code) {
    const auto found =
        call.Run("SELECT Hash FROM codes WHERE Session = ? AND Email = ? AND Until > ? AND Tries < ?",
                 {call.session, email, call.Now(), int64_t(MOST_TRIES)});
    if (found.empty())
        return false;
    if (!Secrets::AreSame(found[0].Text(0), HashOf(call, email, code))) {
        call.Run("UPDATE codes SET Tries = Tries + 1 WHERE Session = ? AND Email = ?", {call.session, email});
        return false;
    }
    // It stays right until it ends: the game sends it again when the reply was lost.
    Prove(call, email);
    return true;
}

Reply Codes::WrongCode(const Call& call, const std::string& email) {
    const bool isSpoilt = !call.Run("SELECT 1 FROM codes WHERE Session = ? AND Email = ? AND Tries >= ?",
                                    {call.session, email, int64_t(MOST_TRIES)})
                               .empty();
    if (isSpoilt)
        return {{"Status", int(Why::TooSoon)}, {"ErrorMessage", "too many wrong codes"}};
    return {{"Status", int(Why::Unsound)}, {"ErrorMessage", "validateOtp: Otp is invalid"}};
}

void Codes::Prove(const Call& call, const std::string& email) {
    call.Run("DELETE FROM proofs WHERE Until < ?", {call.Now()});
    call.Run("INSERT OR REPLACE INTO proofs VALUES (?, ?, ?)", {call.session, email, call.Now() + HOUR});
}

bool Codes::IsProved(const Call& call, const std::string& email) {
    return !call.Run("SELECT 1 FROM proofs WHERE Session = ? AND Email = ? AND Until > ? UNION ALL "
                     "SELECT 1 FROM logins WHERE UserId = ? AND Email = ?",
                     {call.session, email, call.Now(), call.account, email})
                .empty();
}

} // namespace orbrush::service
