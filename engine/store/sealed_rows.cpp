#include "engine/store/sealed_rows.h"

#include "engine/base/bytes.h"
#include "engine/base/crypto.h"

#include <openssl/core_names.h>
#include <openssl/evp.h>

namespace orbrush {

namespace {

constexpr size_t NONCE_SIZE = 12, TAG_SIZE = 16, DIGEST_SIZE = 32;

void Check(int result) {
    if (result != 1)
        throw std::runtime_error("A value could not be encrypted.");
}

// Inside a value: the name's length in four bytes, the name, and the value as the plain store writes it.

std::string Pack(const Row& plain) {
    uint32_t length = uint32_t(plain.key.size());
    std::string packed;
    for (int shift = 24; shift >= 0; shift -= 8)
        packed += char(length >> shift);
    return packed + plain.key + plain.value;
}

Row Unpack(const std::string& packed) {
    uint32_t length = 0;
    for (size_t i = 0; i < 4; ++i)
        length = length << 8 | uint8_t(packed.at(i));
    return {packed.substr(4, length), packed.substr(4 + size_t(length))};
}

} // namespace

void SealedRows::Deleter::operator()(evp_cipher_ctx_st* context) const {
    EVP_CIPHER_CTX_free(context);
}
void SealedRows::Deleter::operator()(evp_mac_ctx_st* context) const {
    EVP_MAC_CTX_free(context);
}

SealedRows::SealedRows(std::string_view secret)
    : encrypt(EVP_CIPHER_CTX_new()), decrypt(EVP_CIPHER_CTX_new()) {
    std::string valueKey = HmacSha256(secret, "orbrush saved values");
    std::string nameKey = HmacSha256(secret, "orbrush names of saved values");
    Check(EVP_EncryptInit_ex(encrypt.get(), EVP_aes_256_gcm(), nullptr, RawBytes(valueKey), nullptr));
    Check(EVP_DecryptInit_ex(decrypt.get(), EVP_aes_256_gcm(), nullptr, RawBytes(valueKey), nullptr));

    EVP_MAC* hmac = EVP_MAC_fetch(nullptr, "HMAC", nullptr);
    digest.reset(EVP_MAC_CTX_new(hmac));
    EVP_MAC_free(hmac);
    char name[] = "SHA256";
    OSSL_PARAM parameters[] = {OSSL_PARAM_construct_utf8_string(OSSL_MAC_PARAM_DIGEST, name, 0),
                               OSSL_PARAM_construct_end()};
    Check(EVP_MAC_init(digest.get(), RawBytes(nameKey), nameKey.size(), parameters));
}

std::string SealedRows::KeyOf(std::string_view name) const {
    std::string key(DIGEST_SIZE, '\0');
    size_t length = 0;
    Check(EVP_MAC_init(digest.get(), nullptr, 0, nullptr));
    Check(EVP_MAC_update(digest.get(), RawBytes(name), name.size()));
    Check(EVP_MAC_final(digest.get(), RawBytes(key), &length, key.size()));
    return key;
}

Row SealedRows::Write(std::string_view name, const StoredValue& value) const {
    std::string packed = Pack(RowCodec::Write(name, value));
    Row row{KeyOf(name), SecureRandomBytes(NONCE_SIZE)};
    row.value.resize(NONCE_SIZE + packed.size() + TAG_SIZE);
    uint8_t* cipher = RawBytes(row.value) + NONCE_SIZE;
    int length = 0;
    Check(EVP_EncryptInit_ex(encrypt.get(), nullptr, nullptr, nullptr, RawBytes(row.value)));
    Check(EVP_EncryptUpdate(encrypt.get(), nullptr, &length, RawBytes(row.key), int(row.key.size())));
    Check(EVP_EncryptUpdate(encrypt.get(), cipher, &length, RawBytes(packed), int(packed.size())));
    Check(EVP_EncryptFinal_ex(encrypt.get(), cipher + length, &length));
    Check(EVP_CIPHER_CTX_ctrl(encrypt.get(), EVP_CTRL_GCM_GET_TAG, TAG_SIZE, cipher + packed.size()));
    return row;
}

std::optional<RowCodec::Entry> SealedRows::Read(const Row& row) const {
    if (row.value.size() < NONCE_SIZE + TAG_SIZE)
        return {};
    std::string packed(row.value.size() - NONCE_SIZE - TAG_SIZE, '\0');
    const uint8_t* cipher = RawBytes(row.value) + NONCE_SIZE;
    std::string tag = row.value.substr(NONCE_SIZE + packed.size());
    int length = 0;
    Check(EVP_DecryptInit_ex(decrypt.get(), nullptr, nullptr, nullptr, RawBytes(row.value)));
    Check(EVP_CIPHER_CTX_ctrl(decrypt.get(), EVP_CTRL_GCM_SET_TAG, TAG_SIZE, tag.data()));
    Check(EVP_DecryptUpdate(decrypt.get(), nullptr, &length, RawBytes(row.key), int(row.key.size())));
    Check(EVP_DecryptUpdate(decrypt.get(), RawBytes(packed), &length, cipher, int(packed.size())));
    if (EVP_DecryptFinal_ex(decrypt.get(), RawBytes(packed) + length, &length) != 1)
        return {};
    return RowCodec::Read(Unpack(packed));
}

} // namespace orbrush
