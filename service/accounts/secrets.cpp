#include "service/accounts/secrets.h"

#include "engine/base/bytes.h"
#include "engine/base/crypto.h"
#include "engine/base/keep_aside.h"
#include "engine/base/text.h"
#include "engine/base/write_whole.h"

#include <filesystem>
#include <stdexcept>

namespace orbrush::service {

Secrets::Secrets(const std::string& file) {
    constexpr size_t LENGTH = 32;
    key = ReadFile(file).value_or("");
    if (key.size() == LENGTH)
        return;
    if (std::filesystem::exists(file))
        SetDamagedAside(file);
    WriteWhole(file, SecureRandomBytes(LENGTH), 0600);
    key = ReadFile(file).value_or("");
    if (key.size() != LENGTH)
        throw std::runtime_error(file + " holds no key");
}

std::string Secrets::Of(const std::string& purpose, const std::string& text) const {
    return ToHex(HmacSha256(key, purpose + '\0' + text));
}

bool Secrets::AreSame(const std::string& one, const std::string& other) {
    return Sha256(one) == Sha256(other); // whose first difference tells nothing
}

} // namespace orbrush::service
