#pragma once

#include "engine/net/http.h"

#include <string>

namespace orbrush {

class Members;
struct ServiceKey;

/// What every call to the makers' service carries: a sealed note of who this game is, and when.
class ZibasAPIAuth {
public:
    struct Token {
        int HandlerId = HANDLER_ID;
        std::string GameId, SecretKey, Client, Package, NowUtcISO, Platform, ZibAdvId, UserId;

        static Token Now(const std::string& password, const std::string& userId);
        static void Describe(Members& members);
    };

    static constexpr int HANDLER_ID = 1;
    static constexpr const char* ENCRYPTER_ID_KEY = "bubbleid";
    static constexpr const char* TOKEN_KEY = "bubble";

    /// Adds both headers. Without a readable key the token is empty, and the service decides.
    static void SetAuthToken(HttpHeaders& headers, const std::string& userId);
};

/// Seals the token. Service and game hold the same key.
class ZibasCrypter {
public:
    static constexpr int ENCRYPTER_ID = 1;
    /// Standard Base64.
    static std::string Encrypt(const std::string& value, const ServiceKey& key);
};

} // namespace orbrush
