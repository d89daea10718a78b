#pragma once

namespace orbrush {

/// Of this build of the game.
constexpr const char* APP_VERSION = "4.8";
constexpr int BUILD_NUMBER = 240;
constexpr const char* BUILT_AT = "2026-01-01T00:00:00";

} // namespace orbrush
