#pragma once

#include "game/services/config/config_downloader.h"

namespace orbrush {

/// What the makers' service knows of this device. It holds the game configuration that came with the last
/// sync, also over the end of the game.
class ZibasAPIUserDeviceManager : public ZibSingleton<ZibasAPIUserDeviceManager> {
public:
    static constexpr const char* PP_KEY_LAST_GAME = "ZibasAPIDeviceManager.PP_KEY_LAST_GAME";

    std::optional<ConfigDownloader::Config> lastFetchConfig;

    void Init() override;
};

} // namespace orbrush
