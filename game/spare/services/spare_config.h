#pragma once

#include "game/services/config/config_downloader.h"

#include <string>

namespace orbrush {

/// More of ZibFireConfig, and the server's game configuration as text.
struct SpareConfig {
    /// A switch of the server's game configuration by the key that it has from afar; false for any other.
    static bool GetBoolFromConfig(const std::string& key);
    /// "ENABLE_PASS=true, AD_GAP=100, ...": the values in force, by their keys.
    static std::string ToConfigString();

    static std::string ToString(const ConfigDownloader::Config& config);
    static std::string ToString(const ConfigDownloader::Config::Setting& setting);
};

} // namespace orbrush
