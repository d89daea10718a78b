#pragma once

#include <string>

namespace orbrush {

/// Makes a text readable only to who holds the same key, for a way that others can look into: the device's
/// data in a mail to the makers.
///
/// Key (32 bytes) and vector (16) are no part of the program, but of "mail_key.json" in the user's settings
/// folder, in Base64: {"key": "...", "vector": "..."}. Without that file they are those of the makers'
/// service (service_key.json), which the makers have in any case. One that was made up here would be of no
/// use to them.
class ZibCrypter {
public:
    /// Standard Base64. Gives the default without a key; also, and logs why, when it can't be done.
    static std::string Encrypt(const std::string& value, const std::string& defaultValue = "");
    static std::string Decrypt(const std::string& value, const std::string& defaultValue = "");
    /// Happens by itself when first needed.
    static void Initialize();
};

} // namespace orbrush
