#pragma once

#include "service/wire/call.h"

namespace orbrush::service {

/// One way into an account: a provider's name for somebody, or an e-mail address with its password.
struct Login {
    static constexpr const char* PASSWORD = "password"; // the provider of e-mail logins
    static constexpr const char* NAMELESS = "Guest";    // as others read who has told no name

    std::string provider, subject, email;
    std::string name = NAMELESS;

    bool IsByEmail() const { return provider == PASSWORD; }

    /// The stand-ins for all other providers know people by their addresses.
    static Login At(const Call& call, const std::string& provider, const std::string& email,
                    const std::string& name = NAMELESS);
    /// An account that has no name yet gets this one.
    void Name(const Call& call, const std::string& account) const;
    /// What the game keeps of such a login, and shows whenever it comes by it.
    std::string Token(const Secrets& secrets) const;
    /// Refuses what this service hasn't made.
    static Login ByToken(const Call& call, const std::string& provider, const std::string& token);
    /// A "Credential" of either kind.
    static Login ByCredential(const Call& call);

    static std::string PasswordOf(const Call& call, const std::string& email) {
        return call.common.secrets.Of("password", email);
    }
};

} // namespace orbrush::service
