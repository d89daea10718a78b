#include "game/core/crypter.h"

#include "engine/app/application.h"
#include "engine/base/bytes.h"
#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "engine/json/mapper.h"
#include "game/core/log.h"
#include "platform/back_end/service_key.h"

namespace orbrush {
namespace {

struct MailKey {
    std::string key, vector;
    static void Describe(Members& m) {
        m.Add("key", &MailKey::key);
        m.Add("vector", &MailKey::vector);
    }
};

struct Crypter {
    bool isInitialized = false;
    std::string key, vector; // bytes
};

Crypter& Ready() {
    if (!App().Service<Crypter>().isInitialized)
        ZibCrypter::Initialize();
    return App().Service<Crypter>();
}

template <class F>
std::string OrDefault(const char* operation, const std::string& value, const std::string& defaultValue,
                      F work) {
    if (value.empty())
        return defaultValue;
    try {
        const Crypter& crypter = Ready();
        return crypter.key.empty() ? defaultValue : work(crypter);
    } catch (const std::exception& error) {
        ZibLog::Error(std::string("ZibCrypter.") + operation + " Error : " + error.what());
        return defaultValue;
    }
}

} // namespace

void ZibCrypter::Initialize() {
    ZibLog::Dbg("Initializing the ZibCrypter");
    Crypter& crypter = App().Service<Crypter>();
    crypter.isInitialized = true;
    const std::string file = App().options.secrets + "/mail_key.json";
    try {
        const auto text = ReadFile(file);
        if (!text) {
            const ServiceKey shared = ServiceKey::ReadOrMake(App().options.secrets);
            crypter.key = shared.key;
            crypter.vector = shared.vector;
            return;
        }
        const MailKey mailKey = FromJsonText<MailKey>(*text);
        crypter.key = FromBase64(mailKey.key);
        crypter.vector = FromBase64(mailKey.vector);
    } catch (const std::exception& error) {
        ZibLog::Error(file + ": " + error.what());
    }
}

std::string ZibCrypter::Encrypt(const std::string& value, const std::string& defaultValue) {
    return OrDefault("Encrypt", value, defaultValue, [&](const Crypter& crypter) {
        return ToBase64(EncryptAesCbc(value, crypter.key, crypter.vector));
    });
}

std::string ZibCrypter::Decrypt(const std::string& value, const std::string& defaultValue) {
    return OrDefault("Decrypt", value, defaultValue, [&](const Crypter& crypter) {
        return DecryptAesCbc(FromBase64(value), crypter.key, crypter.vector);
    });
}

} // namespace orbrush
