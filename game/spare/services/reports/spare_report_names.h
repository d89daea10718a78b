#pragma once

/// Words that reports may hold, and that no part of the game needs to share: who reads the reports knows them
/// letter for letter.
namespace orbrush::Constants {

namespace Firebase {
namespace Dimensions {
constexpr const char* DICE_ROLL_IAP_ONLY = "DiceRollIapOnly";
constexpr const char* MODE_TYPE = "ModeType";
} // namespace Dimensions

namespace Metrics {
constexpr const char* ACTUAL_TIME = "ActualTime";
} // namespace Metrics

namespace VirtualCurrencyNames {
constexpr const char* GEMS = "Gems";
constexpr const char* SPIN_WHEEL = "SpinWheel";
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
constexpr const char* Profile_Avatar = "Profile_Avatar";
constexpr const char* Profile_Frame = "Profile_Frame";
} // namespace PurchaseSource

namespace Notifications {
constexpr const char* CATEGORY = "Notifications";
constexpr const char* TRACKING_CATEGORY_CLICKED = "Clicked";
} // namespace Notifications

namespace Ads {
constexpr const char* APP_OPEN_AD = "App_Open_Ad";
constexpr const char* WIN_GIFTBOX = "Win_GiftBox";
constexpr const char* MAP_BUTTON = "MapButton";
constexpr const char* WIN_SPECIAL_DEAL = "Win_SpecialDeal";
constexpr const char* APP_PROMO_AD_BUTTON = "AppPromo_Ad_Button";
constexpr const char* CONTINUE = "Continue";
constexpr const char* BONUS_WORLD_BOOST = "BonusWorld_Boost";
constexpr const char* PRE_LEVEL_BOOST = "PreLevel_Boost";
constexpr const char* SOCIAL_REWARDER = "SocialRewarder";
constexpr const char* COIN_ROULETTE = "Coin_Roulette";
constexpr const char* REWARDED_FROM_INTER_CONDITIONAL = "REWARDED-FROM-INTER-CONDITIONAL-";
constexpr const char* REWARDED_FROM_INTER_FAILURE = "REWARDED-FROM-INTER-FAIL-";
constexpr const char* ARE_ADS_DISABLED = "AreAdsDisabled";
constexpr const char* SUBSCRIPTION_PURCHASED = "SubscriptionPurchased";
constexpr const char* SUCCESS = "Success";
constexpr const char* SHARE_SCREEN = "ShareScreen";
constexpr const char* MAP_REWARD_SCREEN = "MapRewardScreen";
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
constexpr const char* THEME_CHARACTER_SELECTED = "ThemeCharacterSelected";
constexpr const char* CATEGORY = "Button";
constexpr const char* MAP_BTN_CATEGORY = "MapButton";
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

namespace Race {
constexpr const char* RANK = "Rank";
constexpr const char* CATEGORY = "Race";
} // namespace Race

namespace Clan {
constexpr const char* CLAN_TYPE = "ClanType";
constexpr const char* CATEGORY = "Clan";
} // namespace Clan

namespace WinScreenAdsExperiment {
constexpr const char* NORMAL = "Normal";
constexpr const char* VARIANTA = "VariantA";
constexpr const char* VARIANTB = "VariantB";
} // namespace WinScreenAdsExperiment
} // namespace Analytics

} // namespace orbrush::Constants
