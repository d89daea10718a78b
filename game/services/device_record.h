#pragma once

#include <cstdint>
#include <string>

namespace orbrush {

class Members;

/// This device and its player, by the names that the makers' service has for it. What isn't known is left
/// out. It holds personal data, so no log may have it.
struct RegisterDeviceRequest {
    std::string AdvId, GameId, OrigAdvId, AppVersion, DeviceId, Platform, SysDetails, SysLang, Resolution,
        Language, Country, CountryName, RegionName, FirebasePushToken;
    std::string FbId, FbName, FbEmail;
    int64_t Tier = 0;

    void Initialize(); // from this device
    static void Describe(Members& members);
};

} // namespace orbrush
