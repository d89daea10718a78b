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
constexpr const char* DICE_ROLL_IAP_ONLY = "DiceRollIapOnly";
constexpr const char* REPORTING_LEVEL = "ReportingLevel";
constexpr const char* ACTUAL_LEVEL = "ActualLevel";
constexpr const char* LEVEL_NAME = "LevelName";
constexpr const char* SESSION_COUNT = "SessionCount";
constexpr const char* DAY_COUNT = "DayCount";
constexpr const char* SCENE_NAME = "SceneName";
constexpr const char* LIVE_EVENT = "LiveEvent";
constexpr const char* GAME_TYPE = "GameType";
constexpr const char* MODE_TYPE = "ModeType";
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
constexpr const char* ACTUAL_TIME = "ActualTime";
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
constexpr const char* GEMS = "Gems";
constexpr const char* SPIN_WHEEL = "SpinWheel";
constexpr const char* BOOST_PRE = "Boost_";
} // namespace VirtualCurrencyNames

namespace ViewedCategoryValues {
constexpr const char* ADMIN_GIFT = "AdminGift";
constexpr const char* BUTTON = "Button";
constexpr const char* MAP_BUTTON = "MapButton";
constexpr const char* STORE_BUTTON = "StoreButton";
constexpr const char* NOTIFICATION = "Notification";
constexpr const char* DEAD_USER_GIFT = "DeadUserGift";
} // namespace ViewedCategoryValues

namespace ViewedNameValues {
constexpr const char* REWARDED_VIDEO = "RewardedVideo";
constexpr const char* LOCAL_GIFT = "LocalGift";
constexpr const char* SPIN_WHEEL = "SpinWheel";
constexpr const char* QUEST = "Quest";
constexpr const char* IN_APP_PRODUCT = "InAppProduct";
constexpr const char* THEME = "Theme";
constexpr const char* SALE = "Sale";
constexpr const char* WHATS_NEXT = "WhatsNext";
constexpr const char* ADD_FRIEND = "AddFriend";
constexpr const char* MAP_TOURNEY = "MapTourney";
constexpr const char* TOURNEY_GLOBAL = "TourneyGlobal";
constexpr const char* TOURNEY_LEAGUE = "TourneyLeague";
constexpr const char* PIN_FEST = "PinFest";
} // namespace ViewedNameValues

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

namespace Events {
namespace Wager {
constexpr const char* EVENT_NAME = "Wager";
constexpr const char* EVENT_LevelUp = "Wager_Levelup";
constexpr const char* ATTEMPTS = "Attempts";
constexpr const char* MAX_LEVEL = "Max_Level";
constexpr const char* COIN_WON = "Coin_Won";
constexpr const char* COIN_SPEND = "Coin_Spend";
constexpr const char* RESULT = "Result";
} // namespace Wager
namespace Purchase {
constexpr const char* TIER_KEY = "tier";
namespace PurchaseActionValues {
constexpr const char* START = "Start";
constexpr const char* FINISHED = "Finished";
} // namespace PurchaseActionValues
} // namespace Purchase
namespace LevelMonitor {
constexpr const char* LEVEL_KEY = "level";
namespace ResultValues {
constexpr const char* WIN = "Win";
constexpr const char* LOSE = "Lose";
constexpr const char* LEVEL_UP = "LevelUp";
} // namespace ResultValues
} // namespace LevelMonitor
namespace Theme {
constexpr const char* NAME_KEY = "name";
} // namespace Theme
namespace Boost {
constexpr const char* BOOST_KEY = "level";
constexpr const char* SOURCE_KEY = "source";
} // namespace Boost
namespace Currency {
constexpr const char* SOURCE_KEY = "source";
} // namespace Currency
namespace Login::PlatformValues {
constexpr const char* DEFAULT = "Default";
constexpr const char* FACEBOOK = "Facebook";
constexpr const char* GAME_CENTER = "GameCenter";
constexpr const char* GOOGLE = "Google";
} // namespace Login::PlatformValues
namespace CloudAPI {
constexpr const char* PATH_KEY = "path";
} // namespace CloudAPI
namespace Lambda {
constexpr const char* PATH_KEY = "path";
} // namespace Lambda
namespace SystemInfo {
constexpr const char* ASPECT_RATIO_KEY = "aspect_ratio";
} // namespace SystemInfo
namespace EventRating {
constexpr const char* EVENT_RATING = "event_rating";
constexpr const char* EVENT_NAME = "event_name";
constexpr const char* RATING = "rating";
} // namespace EventRating
namespace TourneyResult {
constexpr const char* EVENT_NAME = "tourney_result";
constexpr const char* TOURNEY_ID = "tourney_id";
constexpr const char* LEAGUE_ID = "league_id";
constexpr const char* GLOBAL_RANK = "global_rank";
constexpr const char* LEAGUE_RANK = "league_rank";
constexpr const char* STARS = "stars";
} // namespace TourneyResult
namespace WinScreen {
constexpr const char* EVENT_NAME = "win_screen";
constexpr const char* EXIT_WIN_MENU_TEXT = "exit_win_menu_text";
constexpr const char* WIN_POPUP_TYPE = "win_popup_type";
constexpr const char* STATUS = "status";
} // namespace WinScreen
namespace DeadUserGift {
constexpr const char* INACTIVE_DAYS = "inactive_days";
constexpr const char* REWARD = "reward";
} // namespace DeadUserGift
} // namespace Events
} // namespace Firebase

namespace Analytics {
constexpr const char* LOW_MEMORY = "LowMemory";
namespace PurchaseSource {
constexpr const char* IN_APP_BUTTON = "InAppButton";
constexpr const char* MAP_AD_POPUP = "MapAdPopup";
constexpr const char* MAP_AD_POPUP_SALE = "MapAdPopup.Sale";
constexpr const char* LEVELUP_BUTTON = "LevelUpButton";
constexpr const char* SHOP = "Shop";
constexpr const char* CONTINUE = "Continue";
constexpr const char* LEVEL_CONTINUE = "LevelContinue";
constexpr const char* BOOST = "Boost";
constexpr const char* SALE_BUTTON = "SaleButton";
constexpr const char* QUIZ = "Quiz";
constexpr const char* SPIN_WHEEL = "SpinWheel";
constexpr const char* BONUS_WORLD = "BonusWorld";
constexpr const char* LOVETALE = "LoveTale";
constexpr const char* FLIPIT = "FlipIt";
constexpr const char* CLAN_CREATION = "ClanCreate";
constexpr const char* Profile_Avatar = "Profile_Avatar";
constexpr const char* Profile_Frame = "Profile_Frame";
} // namespace PurchaseSource

namespace Notifications {
constexpr const char* CATEGORY = "Notifications";
constexpr const char* TRACKING_CATEGORY_CLICKED = "Clicked";
} // namespace Notifications

namespace Ads {
constexpr const char* INTERSTITIAL = "Interstitial";
constexpr const char* VIDEO = "Video";
constexpr const char* BANNER = "Banner";
constexpr const char* APP_OPEN_AD = "App_Open_Ad";
constexpr const char* WIN_GIFTBOX = "Win_GiftBox";
constexpr const char* MAP_BUTTON = "MapButton";
constexpr const char* WIN_SPECIAL_DEAL = "Win_SpecialDeal";
constexpr const char* PRE_LEVEL_REWARD_BALLS = "PreLevel_Video_Balls";
constexpr const char* APP_PROMO_AD_BUTTON = "AppPromo_Ad_Button";
constexpr const char* CONTINUE = "Continue";
constexpr const char* LOCAL_GIFT_DOUBLE_UP = "LocalGift_DoubleUp";
constexpr const char* IN_GAME_BOOST = "InGame_Boost";
constexpr const char* BONUS_WORLD_BOOST = "BonusWorld_Boost";
constexpr const char* PRE_LEVEL_BOOST = "PreLevel_Boost";
constexpr const char* SOCIAL_REWARDER = "SocialRewarder";
constexpr const char* LOCAL_GIFT_AD = "LocalGiftAd";
constexpr const char* COIN_ROULETTE = "Coin_Roulette";
constexpr const char* REWARDED_FROM_INTER_CONDITIONAL = "REWARDED-FROM-INTER-CONDITIONAL-";
constexpr const char* REWARDED_FROM_INTER_FAILURE = "REWARDED-FROM-INTER-FAIL-";
constexpr const char* ARE_ADS_DISABLED = "AreAdsDisabled";
constexpr const char* SUBSCRIPTION_PURCHASED = "SubscriptionPurchased";
constexpr const char* SUCCESS = "Success";
constexpr const char* MAP = "MAP";
constexpr const char* SHARE_SCREEN = "ShareScreen";
constexpr const char* PLAY_POP_UP = "PlayPopUp";
constexpr const char* MAP_REWARD_SCREEN = "MapRewardScreen";
constexpr const char* DAILY_REWARD_DOUBLE_UP = "Daily_Reward_Double_Up";
constexpr const char* DAILY_REWARD_SAVING_MISSING_DAY = "Daily_Reward_Saving_Missing_Day";
constexpr const char* PIGGY_BANK_DOUBLE_UP = "Piggy_Bank_Double_Up";
constexpr const char* LEVEL_END = "InGame_Level_End";
constexpr const char* QUEST_REFRESH = "Quest_Refresh";
constexpr const char* WIN_SCREEN = "WinScreen";
constexpr const char* STRAIGHT_METER = "Straight_Meter";
constexpr const char* SPIN_WHEEL_METER = "SpinWheel_Meter";
constexpr const char* HALF_CIRCLE = "Half_Circle";
constexpr const char* STRAIGHT_CURVE_METER = "Straight_Curve_Meter";
} // namespace Ads

namespace USER {
constexpr const char* PREDICTED_BUYER = "PredictedBuyer";
constexpr const char* PAID_USER = "PaidUser";
constexpr const char* PREMIUM_USER = "PremiumUser";
} // namespace USER

namespace Currency {
constexpr const char* GEMS = "Gems";
constexpr const char* BOOST = "Boost";
} // namespace Currency

namespace Social {
constexpr const char* LINKFRIEND = "LinkFriend";
} // namespace Social

namespace Login {
constexpr const char* CATEGORY = "Login";
constexpr const char* DEFAULT = "Default";
constexpr const char* FACEBOOK = "Facebook";
constexpr const char* GAME_CENTER = "GameCenter";
constexpr const char* GOOGLE = "Google";
constexpr const char* PLAYGAMES = "PlayGames";
constexpr const char* APPLE = "Apple";
constexpr const char* MAIL = "Mail";
} // namespace Login

namespace Buttons {
constexpr const char* CATEGORY = "Button";
constexpr const char* MAP_BTN_CATEGORY = "MapButton";
constexpr const char* THEME_CHARACTER_SELECTED = "ThemeCharacterSelected";
constexpr const char* MAP_HEADER = "Header";
constexpr const char* MAP_EVENT = "Event";
constexpr const char* MAP_TAB = "Tab";
} // namespace Buttons

namespace TournamentsButtons {
constexpr const char* LEAGUE = "TourneyLeague";
constexpr const char* GLOBAL = "TourneyGlobal";
} // namespace TournamentsButtons

namespace MapButtons {
constexpr const char* ACTION = "MapButtonClicked";
constexpr const char* MAP_TOURNEY_BUTTON = "Tourney";
constexpr const char* MAP_REWARDED_SPINWHEEL_BUTTON = "MapRewardedWheel";
constexpr const char* MAP_LIVE_EVENTS_BUTTON = "MapLiveEventsButton";
constexpr const char* MAP_LIVE_EVENTS_TOGGLE = "LiveEventToggle";
} // namespace MapButtons

namespace ColorBlind {
constexpr const char* CATEGORY = "ColorBlind";
constexpr const char* OPEN = "Open";
constexpr const char* CLOSE = "Close";
} // namespace ColorBlind

namespace CONTINUE {
constexpr const char* CATEGORY = "Continue_V4";
constexpr const char* CONTINUE_PURCHASED = "ContinuePurchased";
constexpr const char* CONTINUE_BILLING = "ContinueBilling";
constexpr const char* CONTINUE_VIDEO = "ContinueVideo";
constexpr const char* CONTINUE_SHOW = "ContinueShow";
constexpr const char* SO_CLOSE = "SoClose";
constexpr const char* NOT_SO_CLOSE = "NotSoClose";
} // namespace CONTINUE

namespace EnableInternet {
constexpr const char* CATEGORY = "EnableInternetPopUp";
constexpr const char* CLOSE_TIME = "CloseTime";
constexpr const char* AD_SKIP_COUNTER = "AdSkipCounter";
constexpr const char* GAME_START_TIME = "GameStartTime";
constexpr const char* DEVICE_TIME = "DeviceTime";
} // namespace EnableInternet

namespace GameEvents {
constexpr const char* EVENT_START_LEVEL = "EventStartLevel";
constexpr const char* EVENT_FINISH_LEVEL = "EventFinishLevel";
} // namespace GameEvents

namespace CollectibleEvent {
constexpr const char* CATEGORY = "CollectibleEvent";
} // namespace CollectibleEvent

namespace DailyReward {
constexpr const char* CATEGORY = "DailyReward";
} // namespace DailyReward

namespace Race {
constexpr const char* CATEGORY = "Race";
constexpr const char* RANK = "Rank";
} // namespace Race

namespace Clan {
constexpr const char* CATEGORY = "Clan";
constexpr const char* CLAN_TYPE = "ClanType";
} // namespace Clan

namespace WinScreenAdsExperiment {
constexpr const char* NORMAL = "Normal";
constexpr const char* VARIANTA = "VariantA";
constexpr const char* VARIANTB = "VariantB";
} // namespace WinScreenAdsExperiment
} // namespace Analytics

} // namespace orbrush::Constants
