#include "service/accounts/secrets.h"

#include "engine/base/bytes.h"
#include "engine/base/crypto.h"
#include "engine/base/keep_aside.h"
#include "engine/base/text.h"

#include <filesystem>
#include <fstream>
#include <stdexcept>

namespace orbrush::service {

Secrets::Secrets(const std::string& file) {
    constexpr size_t LENGTH = 32;
    key = ReadFile(file).value_or("");
    if (key.size() == LENGTH)
        return;
    if (std::filesystem::exists(file))
        SetDamagedAside(file);
    const std::string draft = file + ".draft"; // a key is there whole, or not at all
    std::ofstream(draft, std::ios::binary) << SecureRandomBytes(LENGTH);
    std::filesystem::rename(draft, file);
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
