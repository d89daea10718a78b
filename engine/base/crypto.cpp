#include "engine/base/crypto.h"

#include "engine/base/bytes.h"

#include <memory>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>
#include <stdexcept>

namespace orbrush {

namespace {

std::string RunAesCbc(std::string_view input, std::string_view key, std::string_view vector, bool encrypt) {
    if (key.size() != 32)
        throw std::invalid_argument("The key must have 32 bytes.");
    if (vector.size() != 16)
        throw std::invalid_argument("The initialisation vector must have 16 bytes.");
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                            EVP_CIPHER_CTX_free);
    std::string output(input.size() + 16, '\0');
    int length = 0, rest = 0;
    if (EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, RawBytes(key), RawBytes(vector),
                          encrypt) != 1 ||
        EVP_CipherUpdate(context.get(), RawBytes(output), &length, RawBytes(input), int(input.size())) != 1 ||
        EVP_CipherFinal_ex(context.get(), RawBytes(output) + length, &rest) != 1)
        throw std::runtime_error(encrypt ? "The data could not be encrypted."
                                         : "The data is damaged or was encrypted with another key.");
    output.resize(size_t(length + rest));
    return output;
}

} // namespace

std::string Sha256(std::string_view data) {
    std::string digest(32, '\0');
    if (EVP_Digest(data.data(), data.size(), RawBytes(digest), nullptr, EVP_sha256(), nullptr) != 1)
        throw std::runtime_error("The digest could not be computed.");
    return digest;
}

std::string HmacSha256(std::string_view key, std::string_view data) {
    std::string digest(32, '\0');
    // An empty key may come without an address, which OpenSSL would take for "the key of last time".
    const void* keyData = key.empty() ? "" : key.data();
    if (!HMAC(EVP_sha256(), keyData, int(key.size()), RawBytes(data), data.size(), RawBytes(digest), nullptr))
        throw std::runtime_error("The digest could not be computed.");
    return digest;
}

std::string EncryptAesCbc(std::string_view plain, std::string_view key, std::string_view vector) {
    return RunAesCbc(plain, key, vector, true);
}

std::string DecryptAesCbc(std::string_view cipher, std::string_view key, std::string_view vector) {
    return RunAesCbc(cipher, key, vector, false);
}

std::string SecureRandomBytes(size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(RawBytes(bytes), int(count)) != 1)
        throw std::runtime_error("No random bytes are to be had.");
    return bytes;
}

std::string NewGuid() {
    std::string guid = ToHex(SecureRandomBytes(16));
    for (size_t place : {20, 16, 12, 8})
        guid.insert(place, "-");
    return guid;
}

} // namespace orbrush
