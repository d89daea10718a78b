#pragma once

/// The words in which the game reports what happens. Whoever reads the reports knows them letter for letter.
namespace orbrush::Constants {

namespace Firebase {
namespace Dimensions {
constexpr const char* CATEGORY = "Category";
constexpr const char* NAME = "Name";
constexpr const char* PROGRESS = "Progress";
constexpr const char* TARGET = "Target";
constexpr const char* RESULT = "Result";
constexpr const char* SOURCE = "Source";
constexpr const char* UI_NAME = "UI.Name";
constexpr const char* PLACEMENT = "Placement";
constexpr const char* VIEW_COUNT = "ViewCount";
constexpr const char* TYPE = "Type";
constexpr const char* REPORTING_LEVEL = "ReportingLevel";
constexpr const char* ACTUAL_LEVEL = "ActualLevel";
constexpr const char* LEVEL_NAME = "LevelName";
constexpr const char* SESSION_COUNT = "SessionCount";
constexpr const char* DAY_COUNT = "DayCount";
constexpr const char* SCENE_NAME = "SceneName";
constexpr const char* LIVE_EVENT = "LiveEvent";
constexpr const char* GAME_TYPE = "GameType";
constexpr const char* PLAYTIME = "PlayTime";
constexpr const char* LEVELS_PLAYED = "LevelsPlayed";
constexpr const char* TASK_DONE = "TaskDone";
constexpr const char* TOTAL_TASK = "TotalTask";
constexpr const char* COMPLETION_RATE = "CompletionRate";
constexpr const char* EVENT_TYPE = "EventType";
constexpr const char* OTHER = "Other";
constexpr const char* BUNDLE_VERSION = "ZibAppVersion";
constexpr const char* BUILD_TIME = "ZibBuildTime";
constexpr const char* PLATFORM = "ZibPlatform";
constexpr const char* ID = "ID";
} // namespace Dimensions

namespace Metrics {
constexpr const char* BALLS = "Balls";
constexpr const char* BOARD_BALLS = "BoardBalls";
constexpr const char* BOARD_ROWS = "BoardRows";
constexpr const char* COINS = "Coins";
constexpr const char* TOTAL_COINS = "TotalCoins";
constexpr const char* STARS = "Stars";
constexpr const char* SCORE = "Score";
constexpr const char* TIME = "Time";
constexpr const char* AD_REV = "AdRevenue";
constexpr const char* IAP_REV = "IapRevenue";
constexpr const char* TOTAL_REV = "TotalRevenue";
constexpr const char* AD_COUNT = "AdCount";
constexpr const char* LEVEL_SET = "LevelSet";
constexpr const char* CROSS_PROMO = "CrossPromo";
constexpr const char* GOLDPIN_RUSH = "GoldPinRush";
constexpr const char* PLAY_COUNT = "PlayCount";
} // namespace Metrics

namespace VirtualCurrencyNames {
constexpr const char* BOOST_PRE = "Boost_";
} // namespace VirtualCurrencyNames

namespace UserProperties {
constexpr const char* ADVERTISTING_ID = "adv_id";
constexpr const char* DEVICE_ID = "device_id";
constexpr const char* ZIBAS_ID = "zibas_id";
constexpr const char* FIRE_AUTH_ID = "fire_auth_id";
constexpr const char* GAME_SERVICE_ID = "game_service_id";
constexpr const char* FB_ID = "fb_id";
constexpr const char* GAME_LANGUAGE = "game_language";
constexpr const char* SCREEN_RESOLUTION = "screen_resolution";
constexpr const char* ASPECT_RATIO = "aspect_ratio";
} // namespace UserProperties

} // namespace Firebase

namespace Analytics {
namespace Ads {
constexpr const char* INTERSTITIAL = "Interstitial";
constexpr const char* VIDEO = "Video";
constexpr const char* BANNER = "Banner";
constexpr const char* MAP = "MAP";
} // namespace Ads

namespace DailyReward {
constexpr const char* CATEGORY = "DailyReward";
} // namespace DailyReward

} // namespace Analytics

} // namespace orbrush::Constants
