#pragma once

/// What many features share: the numbers of the scenes, and where the player is.
namespace orbrush::Constants {

namespace Levels {
constexpr int PRELOADER = 0;
constexpr int UILOADER = 1;
constexpr int UILOADERPOPUP = 2;
constexpr int MENU = 3;
constexpr int MAP = 4;
constexpr int GAME = 5;
constexpr int CHRISTMAS_MENU = 6;
constexpr int MAP_WORLD = 7;
constexpr int BONUS_WORLD_GAME = 7; // the same number
constexpr int LOVE_TALE = 9;
constexpr int STORY = 96;

bool IsMenu();
bool IsMap();
bool IsGame();
constexpr int MenuScene() {
    return MENU;
}
} // namespace Levels

namespace RefreshConstants {
constexpr int FIRECONFIG_REFRESH_AFTER = 2;
} // namespace RefreshConstants

} // namespace orbrush::Constants
