#pragma once

namespace orbrush {

/// Of this build of the game.
constexpr const char* APP_VERSION = "4.8";
constexpr int BUILD_NUMBER = 240;

} // namespace orbrush
