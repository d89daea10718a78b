#pragma once

namespace orbrush {

/// Of this build of the game.
constexpr const char* APP_VERSION = "4.8";
constexpr int BUILD_NUMBER = 240;
extern const char* const BUILT_AT; // "2026-05-04T10:00:00" in UTC, written by the build

} // namespace orbrush
