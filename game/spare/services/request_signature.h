#pragma once

#include "engine/base/bytes.h"
#include "engine/base/crypto.h"

#include <string>

namespace orbrush {

/// Signs requests to a store of files that is rented, whose keys hold for one day, region and service each.
struct ZibasHasher {
    /// Raw bytes.
    static std::string GetSignatureKey(const std::string& key, const std::string& dateStamp,
                                       const std::string& regionName, const std::string& serviceName) {
        const std::string day = HmacSha256("AWS4" + key, dateStamp);
        return HmacSha256(HmacSha256(HmacSha256(day, regionName), serviceName), "aws4_request");
    }
    // --- In hexadecimal digits
    static std::string HmacAmazon(const std::string& data, const std::string& key) {
        return ToHex(HmacSha256(key, data));
    }
    static std::string HashAmazon(const std::string& data) { return ToHex(Sha256(data)); }
};

} // namespace orbrush
