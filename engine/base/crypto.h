#pragma once

#include <string>
#include <string_view>

namespace orbrush {

// Digests and keys are raw bytes; ToHex and ToBase64 (engine/base/bytes.h) make texts of them.

std::string Sha256(std::string_view data);
std::string HmacSha256(std::string_view key, std::string_view data);

/// AES-256 in CBC mode with PKCS#7 padding; the key has 32 bytes, the vector 16.
/// Both throw std::invalid_argument for a wrong key or vector; decrypting throws std::runtime_error
/// when the bytes were made with other ones or are damaged (which this mode notices often, not always).
std::string EncryptAesCbc(std::string_view plain, std::string_view key, std::string_view vector);
std::string DecryptAesCbc(std::string_view cipher, std::string_view key, std::string_view vector);

/// Bytes that nobody can foretell.
std::string SecureRandomBytes(size_t count);
/// A name that nothing else has: "3f2504e0-4f89-41d3-9a0c-0305e82c3301".
std::string NewGuid();

} // namespace orbrush
