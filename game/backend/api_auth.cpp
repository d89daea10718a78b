#include "game/backend/api_auth.h"

#include "engine/app/application.h"
#include "engine/base/bytes.h"
#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "game/backend/api_setting.h"
#include "game/core/device/identifiers.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "game/core/time/unbiased_time.h"
#include "platform/back_end/service_key.h"

#include <optional>

namespace orbrush {
namespace {

struct KnownKey {
    std::optional<ServiceKey> key;
    KnownKey() {
        try {
            key = ServiceKey::ReadOrMake(App().options.secrets);
        } catch (const std::exception& error) {
            ZibLog::Error(error.what());
        }
    }
};

} // namespace

ZibasAPIAuth::Token ZibasAPIAuth::Token::Now(const std::string& password, const std::string& userId) {
    const ZibasAPISetting& setting = ZibasAPISetting::Instance();
    const Ref<ZibIdentifiers> device = ZibIdentifiers::Instance();
    return {.GameId = setting.gameId,
            .SecretKey = password,
            .Client = setting.client,
            .Package = setting.packageName,
            .NowUtcISO = ZibUnbiasedTime::UtcIsoString(),
            .Platform = device->Platform(),
            .ZibAdvId = device->ZibAdvertiserId(),
            .UserId = userId};
}

void ZibasAPIAuth::Token::Describe(Members& m) {
    m.Add("HandlerId", &Token::HandlerId);
    m.Add("GameId", &Token::GameId);
    m.Add("SecretKey", &Token::SecretKey);
    m.Add("Client", &Token::Client);
    m.Add("Package", &Token::Package);
    m.Add("NowUtcISO", &Token::NowUtcISO);
    m.Add("Platform", &Token::Platform);
    m.Add("ZibAdvId", &Token::ZibAdvId);
    m.Add("UserId", &Token::UserId);
}

void ZibasAPIAuth::SetAuthToken(HttpHeaders& headers, const std::string& userId) {
    const std::optional<ServiceKey>& key = App().Service<KnownKey>().key;
    const std::string token =
        key ? ZibasCrypter::Encrypt(ZibJsonConvert::Serialize(Token::Now(key->password, userId)), *key) : "";
    headers.emplace_back(ENCRYPTER_ID_KEY, std::to_string(ZibasCrypter::ENCRYPTER_ID));
    headers.emplace_back(TOKEN_KEY, token);
}

std::string ZibasCrypter::Encrypt(const std::string& value, const ServiceKey& key) {
    return ToBase64(EncryptAesCbc(value, key.key, key.vector));
}

} // namespace orbrush
