#include "service/wire/token.h"

#include "engine/base/bytes.h"
#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "service/wire/json.h"
#include "service/wire/refusal.h"

namespace orbrush::service {

Token Token::Open(const std::string& header, const ServiceKey& key) {
    const HttpRefusal wrong(401, "wrong token");
    try {
        const Json json = ParseRequest(DecryptAesCbc(FromBase64(header), key.key, key.vector));
        if (json.at("SecretKey") != key.password)
            throw wrong;
        Token token{ToLower(json.at("GameId")), json.value("UserId", "")};
        std::string problem;
        if (!ParseText(token.now, json.value("NowUtcISO", ""), problem))
            throw wrong;
        token.device = json.value("ZibAdvId", "");
        return token;
    } catch (const std::exception&) {
        throw wrong;
    }
}

} // namespace orbrush::service
