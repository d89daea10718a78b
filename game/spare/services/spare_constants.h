#pragma once

/// Numbers and names that nothing reads any more.
namespace orbrush::SpareConstants {

constexpr float EPSILON = 0.001f;
constexpr int LOVE_TALE_V2 = 10; // a scene

namespace RefreshConstants {
constexpr int TOURNEY_REFRESH_AFTER = 4;
constexpr int LINK_FRIEND_REFRESH_AFTER = 10;
constexpr int DYNAMIC_LINK_CREATION = 15;
} // namespace RefreshConstants

namespace ShowAdReq {
constexpr const char* SHOW_ADS = "RequestShowAds";
constexpr const char* PURCHASE = "Purchase";
} // namespace ShowAdReq

// --- The makers' service
constexpr bool ENABLED = true;
constexpr const char* SAVE_SCORE_API_OLD = "/SaveScoreAPI/";
constexpr const char* LOAD_SCORE_API_OLD = "/LoadScoreAPI/";

// --- Bundles
constexpr const char* CATCH_THE_BOX = "catchthebox";
constexpr const char* GAME_THEME_REGULAR_BUNDLE_NAME = "regular";

/// Of who comes back after days away.
constexpr int LevelOneInfiniteLifeHours = 2, LevelTwoInfiniteLifeHours = 5;

} // namespace orbrush::SpareConstants
