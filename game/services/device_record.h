#pragma once

#include <cstdint>
#include <string>

namespace orbrush {

class Members;

/// This device and its player, by the names that the makers' service has for it. What isn't known is left
/// out: some is only to be had on phones. It holds personal data, so no log may have it.
struct RegisterDeviceRequest {
    std::string AdvId, GameId, OrigAdvId, AppVersion, DeviceId, Platform, SysDetails, SysLang, Resolution,
        Language, Country, CountryName, RegionName, FirebasePushToken;
    std::string AndroidId, GoogId, GoogName, GCId, GCName, GCAlias, IosDeviceId;
    std::string FbId, FbName, FbEmail, FbAgeRange;
    std::string ZibasUserId, FireAuthId;
    int64_t Tier = 0;

    void Initialize(); // from this device

    /// Whether it knows something that the other one doesn't. What has become unknown is no news.
    bool HasNewDataToUpload(const RegisterDeviceRequest& old) const;
    /// Leaves what is new, and whose it is.
    void RemoveDuplicates(const RegisterDeviceRequest& exist);
    static void Describe(Members& members);
};

} // namespace orbrush
