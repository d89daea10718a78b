#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace orbrush {

/// Gives one id for all the logins that a player has elsewhere. It is older than the accounts; what was kept
/// under its ids can still be found by them.
class IdentityPool {
public:
    struct Credentials {
        std::string AccessKeyId, SecretAccessKey, SessionToken;
        std::string identityId;
    };
    struct Failure {
        std::string message;
        bool isAnswer = false; // the pool refused; else it could not be asked
    };

    void AddLogin(const std::string& provider, const std::string& token) { logins[provider] = token; }
    void RemoveLogin(const std::string& provider) { logins.erase(provider); }
    /// Tokens by provider.
    const std::map<std::string, std::string>& Logins() const { return logins; }

    /// Exactly one of the two is called, unless the pool is gone by then.
    void GetCredentials(std::function<void(const Credentials&)> done,
                        std::function<void(const Failure&)> failed) const;

private:
    std::map<std::string, std::string> logins;
    std::shared_ptr<bool> isThere = std::make_shared<bool>(true);
};

} // namespace orbrush
