#pragma once

namespace orbrush {

/// For which store this build is made: resources/settings/ZibLibSetting.json.
class ZibLibSetting {
public:
    enum AndroidPlatform { GOOGLE = 0, AMAZON = 1 };

    static AndroidPlatform getAndroidPlatform();
    static bool IsAmazon() { return getAndroidPlatform() == AMAZON; }
    /// While running on the phones of that store.
    static bool IsAmazonRuntime() { return false; }

    // Until the game ends: for testers.
    static void setAndroidPlatform(AndroidPlatform platform);
};

} // namespace orbrush
