#pragma once

#include "game/services/config/remote_value.h"

#include <map>

namespace orbrush {

struct PayWallConfig;
struct SpinWheelConfig;

/// All that the makers can switch and tune from afar. Each reads like a constant, and keys and built-in
/// values stand in one list, in the .cpp file:
///
///     if (ZibFireConfig::ENABLE_PASS && level >= ZibFireConfig::AD_LEVEL) ...
class ZibFireConfig {
public:
    // A value can be a set of these.
    enum class WillChurnStrategy { None = 0, GiveGift = 1, AwardBalls = 2 };
    enum class WillBuyStrategy { None = 0, NoAds = 1, ShowBuyPopup = 2 };
    enum class SkillStrategy { None = 0, Add = 1, Subtract = 2 };
    enum class LevelUnlockStrategy { None = 0, FiveHundred = 1, Infinite = 2 };

    /// On only while any advertisements are.
    class AdSwitch : public RemoteSwitch {
    public:
        using RemoteSwitch::RemoteSwitch;
        operator bool() const { return GetBool() && ENABLE_ANY_ADS; }
    };
    /// Sent in thousandths; from 0.5 to 1.5.
    class PriceFactor : public RemoteValue {
    public:
        PriceFactor(const char* key, int thousandths) : RemoteValue(key, std::to_string(thousandths)) {}
        operator float() const;
    };

    static const RemoteSwitch PREDICTED_CHURN, PREDICTED_BUY, ENABLE_BONUS_WORLD, ENABLE_TOURNEY,
        ENABLE_ICERUSH, ENABLE_GOLDPINRUSH, ENABLE_LIVE_OPS, ENABLE_SWEET_RUSH, ENABLE_KEY_RUSH,
        ENABLE_BIRD_TREAT, ENABLE_BABY_RESCUE, BONUS_WORLD_SHOW_AD, MAX_LIFE_INCREASE_NEW,
        INFINITE_BONUS_WORLD_TICKET, ENABLE_LOW_MEMORY_ADS, FORCE_CONVERT_INTERSTITIAL, ENABLE_PAYWALL,
        ENABLE_PLAYER_HELPER, ENABLE_SEASONS, FORCE_ATT_ALERT, ENABLE_MULTIPLAYER_RACE, NEED_MENU_AD,
        ENABLE_PASS, ENABLE_NOTIFY_TRACKING, ENABLE_STAR_DUEL, ENABLE_STAR_DUEL_NEW, ENABLE_CATCH_THE_THIEF,
        ENABLE_ENDLESS_TREASURE, ENABLE_DICEROLL_EVENT, CAN_SHOW_DICE_ROLL_IAP_ONLY, CAN_SHOW_CROSS_PROMO,
        ENABLE_BUILD_O_CLOCK, ENABLE_COLLECTIBLE_EVENT, ENABLE_LOVETALES, ENABLE_HOLIDAY_REWARDS,
        ENABLE_ANY_ADS, ENABLE_WAGER_EVENT, ENABLE_UMP, ENABLE_CANDY_EVENT, ENABLE_FACEBOOK_LOGIN,
        ENABLE_ANIMATIONS, ENABLE_SUBSCRIPTIONS, CAN_SHOW_LOCKED_BUTTON;
    static const RemoteChoice<WillChurnStrategy> WILL_CHURN_STRATEGY;
    static const RemoteChoice<WillBuyStrategy> WILL_BUY_STRATEGY;
    static const RemoteChoice<SkillStrategy> SKILL_STRATEGY;
    static const RemoteChoice<LevelUnlockStrategy> LEVEL_UNLOCK_STRATEGY;
    static const RemoteNumber LEVELUP_STRATEGY_ID, BONUS_WORLD_BOOSTER_PRICE, AD_LEVEL, AD_GAP,
        REWARDED_AD_LEVEL, SALE_MULTIPLIER, MATCHLESS_THRESHOLD, PRE_LEVEL_UI_ID, COLLECTIBLE_UNLOCK_LEVEL,
        SUBSCRIPTION_VERSION, WIN_SCREEN_ADS_EXPERIMENT, OUT_OF_BOX_OFFER;
    static const PriceFactor CONTINUE_PRICE_MULTI;
    static const AdSwitch ENABLE_INTERSTITIAL_ADS, ENABLE_REWARD_VIDEO_ADS, ENABLE_GAME_BANNER_ADS;
    static const RemoteRecord<SpinWheelConfig> SPIN_WHEEL_CONFIG;
    static const RemoteRecord<std::vector<PayWallConfig>> PAYWALL_CONFIG;
    static const RemoteRecord<std::vector<std::string>> ANDROID_INTERSTITIAL, ANDROID_REWARDED,
        IOS_INTERSTITIAL, IOS_REWARDED, AMAZON_INTERSTITIAL, AMAZON_REWARDED;

    /// For the platform, which gives them until it has fetched others.
    static std::map<std::string, std::string> defaultConfigValues();
    /// A switch of the server's game configuration by the key that it has here; false for any other.
    static bool GetBoolFromConfig(const std::string& key);
    /// "ENABLE_PASS=true, AD_GAP=100, ...": the values in force, by their keys.
    static std::string ToConfigString();
};

} // namespace orbrush
