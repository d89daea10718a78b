#include "service/accounts/codes.h"

#include "engine/base/crypto.h"
#include "engine/base/text.h"

#include <algorithm>
#include <cstdio>

namespace orbrush::service {
namespace {

constexpr int64_t MINUTE = 60, HOUR = 3600, DAY = 86400;
constexpr int MOST_TRIES = 3, WRONG_UNTIL_REST = 10;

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

std::string DrawCode() {
    const std::string bytes = SecureRandomBytes(4);
    unsigned number = 0;
    for (const unsigned char byte : bytes)
        number = number << 8 | byte;
    char code[8];
    std::snprintf(code, sizeof code, "%04u", number % 10000);
    return code;
}

std::string HashOf(const Call& call, const std::string& email, const std::string& code) {
    return call.common.secrets.Of("code", call.session + email + code);
}

bool Rests(const Call& call, const std::string& email) {
    return !call.Run("SELECT 1 FROM rests WHERE Email = ? AND Until > ?", {email, call.Now()}).empty();
}

bool CanStillBeUsed(const Call& call, const std::string& email) {
    return !Rests(call, email) &&
           !call.Run("SELECT 1 FROM codes WHERE Session = ? AND Email = ? AND Until > ? AND Tries < ?",
                     {call.session, email, call.Now() + MINUTE, int64_t(MOST_TRIES)})
                .empty();
}

/// Whoever guesses on gets ever less time for it: the address takes no code for a day, then for two, four ...
void CountWrong(const Call& call, const std::string& email) {
    call.Run("INSERT INTO rests VALUES (?, 1, 1, 0) ON CONFLICT DO UPDATE SET Wrong = Wrong + 1", {email});
    call.Run("UPDATE rests SET Wrong = 0, Until = ? + Days * ?, Days = min(Days * 2, 64) "
             "WHERE Email = ? AND Wrong >= ?",
             {call.Now(), DAY, email, int64_t(WRONG_UNTIL_REST)});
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
    const bool hasCode = CanStillBeUsed(call, email);
    if (Rests(call, email) || !rates.Allow("code " + email, 1, 30, now) ||
        !rates.Allow("codes " + email, 5, HOUR, now)) {
        if (hasCode)
            return; // the player only came back to where it is typed
        throw Refusal(Why::TooSoon, "too soon for another code");
    }
    const bool isNewAddress = rates.Allow("address " + call.account + email, 1, DAY, now);
    if (isNewAddress && !rates.Allow("addresses " + call.account, 10, DAY, now))
        throw Refusal(Why::TooSoon, "too many addresses");

    const std::string code = DrawCode();
    call.Run("INSERT OR REPLACE INTO codes VALUES (?, ?, ?, 0, ?)",
             {call.session, email, HashOf(call, email, code), now + 10 * MINUTE});
    call.Run("DELETE FROM codes WHERE Until < ?", {now});
    call.common.outbox.Send(email, "Your Orbrush code: " + code);
}

bool Codes::Check(const Call& call, const std::string& email, const std::string& code) {
    if (Rests(call, email))
        return false;
    const auto found =
        call.Run("SELECT Hash FROM codes WHERE Session = ? AND Email = ? AND Until > ? AND Tries < ?",
                 {call.session, email, call.Now(), int64_t(MOST_TRIES)});
    if (found.empty())
        return false;
    if (!Secrets::AreSame(found[0].Text(0), HashOf(call, email, code))) {
        call.Run("UPDATE codes SET Tries = Tries + 1 WHERE Session = ? AND Email = ?", {call.session, email});
        CountWrong(call, email);
        return false;
    }
    // It stays right until it ends: the game sends it again when the reply was lost.
    call.Run("DELETE FROM rests WHERE Email = ?", {email});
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
