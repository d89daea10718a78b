#include "game/services/config/fire_config.h"

#include "engine/base/vector.h"
#include "engine/json/mapper.h"
#include "game/services/config/config_downloader.h"
#include "game/services/config/pay_wall_config.h"
#include "game/services/config/spin_wheel_config.h"

#include <algorithm>

namespace orbrush {

template <class T> RemoteRecord<T>::RemoteRecord(const char* key) : RemoteValue(key, ToJsonText(T())) {}
template <class T> T RemoteRecord<T>::Get() const {
    const std::string text = GetText();
    try {
        return text.empty() ? T() : FromJsonText<T>(text);
    } catch (const std::exception& error) {
        ReportWrong(text, error.what());
        return T();
    }
}

const RemoteSwitch ZibFireConfig::PREDICTED_CHURN("predicted_churn", false);
const RemoteSwitch ZibFireConfig::PREDICTED_BUY("predicted_buy", false);
const RemoteChoice<ZibFireConfig::WillChurnStrategy> ZibFireConfig::WILL_CHURN_STRATEGY("will_churn_strategy",
                                                                                        3);
const RemoteChoice<ZibFireConfig::WillBuyStrategy> ZibFireConfig::WILL_BUY_STRATEGY("will_buy_strategy", 1);
const RemoteChoice<ZibFireConfig::SkillStrategy> ZibFireConfig::SKILL_STRATEGY("skill_strategy", 3);
const RemoteChoice<ZibFireConfig::LevelUnlockStrategy>
    ZibFireConfig::LEVEL_UNLOCK_STRATEGY("level_unlock_strategy", 0);
const RemoteNumber ZibFireConfig::LEVELUP_STRATEGY_ID("levelup_strategy_id", 2);
const RemoteSwitch ZibFireConfig::ENABLE_BONUS_WORLD("enable_bonusworld", false);
const RemoteSwitch ZibFireConfig::ENABLE_TOURNEY("enable_tourney", true);
const RemoteSwitch ZibFireConfig::ENABLE_ICERUSH("enable_icerush", false);
const RemoteSwitch ZibFireConfig::ENABLE_GOLDPINRUSH("enable_goldpinrush", true);
const RemoteSwitch ZibFireConfig::ENABLE_LIVE_OPS("enable_liveops", true);
const RemoteSwitch ZibFireConfig::ENABLE_SWEET_RUSH("enable_sweet_rush", false);
const RemoteSwitch ZibFireConfig::ENABLE_KEY_RUSH("enable_key_rush", false);
const RemoteSwitch ZibFireConfig::ENABLE_BIRD_TREAT("enable_bird_treat", false);
const RemoteSwitch ZibFireConfig::ENABLE_BABY_RESCUE("enable_baby_rescue", false);
const RemoteNumber ZibFireConfig::BONUS_WORLD_BOOSTER_PRICE("bonusworld_booster_price", 20);
const RemoteSwitch ZibFireConfig::BONUS_WORLD_SHOW_AD("bonusworld_show_ad", false);
const RemoteSwitch ZibFireConfig::MAX_LIFE_INCREASE_NEW("max_life_increase_new", false);
const RemoteSwitch ZibFireConfig::INFINITE_BONUS_WORLD_TICKET("bonusworld_infinite_life", false);
const RemoteNumber ZibFireConfig::AD_LEVEL("ad_level", 11);
const RemoteNumber ZibFireConfig::AD_GAP("ad_gap", 100);
const RemoteNumber ZibFireConfig::REWARDED_AD_LEVEL("rewarded_ad_level", 21);
const RemoteSwitch ZibFireConfig::ENABLE_LOW_MEMORY_ADS("enable_low_memory_ads", false);
const RemoteSwitch ZibFireConfig::FORCE_CONVERT_INTERSTITIAL("force_convert_interstitial", true);
const RemoteNumber ZibFireConfig::SALE_MULTIPLIER("sale_multiplier", 1);
const RemoteSwitch ZibFireConfig::ENABLE_PAYWALL("enable_paywall", false);
const RemoteSwitch ZibFireConfig::ENABLE_PLAYER_HELPER("enable_player_helper", false);
const RemoteNumber ZibFireConfig::MATCHLESS_THRESHOLD("matchless_threshold", 7);
const ZibFireConfig::PriceFactor ZibFireConfig::CONTINUE_PRICE_MULTI("continue_price_multi", 1000);
const RemoteSwitch ZibFireConfig::ENABLE_SEASONS("enable_seasons", false);
const RemoteSwitch ZibFireConfig::FORCE_ATT_ALERT("force_att_alert", true);
const RemoteNumber ZibFireConfig::PRE_LEVEL_UI_ID("pre_level_ui_id", 1);
const RemoteSwitch ZibFireConfig::ENABLE_MULTIPLAYER_RACE("enable_multiplayer_race_v3", true);
const RemoteSwitch ZibFireConfig::NEED_MENU_AD("need_menu_ad", true);
const RemoteSwitch ZibFireConfig::ENABLE_PASS("enable_pass", true);
const RemoteSwitch ZibFireConfig::ENABLE_NOTIFY_TRACKING("enable_notify_tracking", true);
const RemoteSwitch ZibFireConfig::ENABLE_STAR_DUEL("enable_star_duel", true);
const RemoteSwitch ZibFireConfig::ENABLE_STAR_DUEL_NEW("enable_star_duel_new", true);
const RemoteSwitch ZibFireConfig::ENABLE_CATCH_THE_THIEF("enable_catch_the_thief", true);
const RemoteSwitch ZibFireConfig::ENABLE_ENDLESS_TREASURE("enable_endless_treasure", true);
const RemoteSwitch ZibFireConfig::ENABLE_DICEROLL_EVENT("enable_diceroll_event", true);
const RemoteSwitch ZibFireConfig::CAN_SHOW_DICE_ROLL_IAP_ONLY("can_show_dice_roll_iap_only", true);
const RemoteSwitch ZibFireConfig::CAN_SHOW_CROSS_PROMO("can_show_cross_promo", true);
const RemoteSwitch ZibFireConfig::ENABLE_BUILD_O_CLOCK("enable_build_o_clock", true);
const RemoteSwitch ZibFireConfig::ENABLE_COLLECTIBLE_EVENT("enable_collectible_event", true);
const RemoteSwitch ZibFireConfig::ENABLE_LOVETALES("enable_lovetales", true);
const RemoteSwitch ZibFireConfig::ENABLE_HOLIDAY_REWARDS("enable_holiday_rewards", false);
const RemoteSwitch ZibFireConfig::ENABLE_ANY_ADS("enable_any_ads", true);
const ZibFireConfig::AdSwitch ZibFireConfig::ENABLE_INTERSTITIAL_ADS("enable_interstitial_ads", true);
const ZibFireConfig::AdSwitch ZibFireConfig::ENABLE_REWARD_VIDEO_ADS("enable_reward_video_ads", true);
const ZibFireConfig::AdSwitch ZibFireConfig::ENABLE_GAME_BANNER_ADS("enable_game_banner_ads", false);
const RemoteSwitch ZibFireConfig::ENABLE_WAGER_EVENT("enable_wager_event", true);
const RemoteSwitch ZibFireConfig::ENABLE_UMP("enable_ump", false);
const RemoteNumber ZibFireConfig::COLLECTIBLE_UNLOCK_LEVEL("collectible_unlock_level", 28);
const RemoteSwitch ZibFireConfig::ENABLE_CANDY_EVENT("enable_candy", true);
const RemoteSwitch ZibFireConfig::ENABLE_FACEBOOK_LOGIN("enable_facebook_login", true);
const RemoteRecord<SpinWheelConfig> ZibFireConfig::SPIN_WHEEL_CONFIG("spin_wheel_config");
const RemoteSwitch ZibFireConfig::ENABLE_ANIMATIONS("enable_animation", true);
const RemoteSwitch ZibFireConfig::ENABLE_SUBSCRIPTIONS("enable_subscriptions", true);
const RemoteNumber ZibFireConfig::SUBSCRIPTION_VERSION("subscription_version", 1);
const RemoteNumber ZibFireConfig::WIN_SCREEN_ADS_EXPERIMENT("winscreenads_experiment", 1);
const RemoteNumber ZibFireConfig::OUT_OF_BOX_OFFER("continue_iap", 3);
const RemoteRecord<std::vector<PayWallConfig>> ZibFireConfig::PAYWALL_CONFIG("paywall_config");
const RemoteRecord<std::vector<std::string>> ZibFireConfig::ANDROID_INTERSTITIAL("android_interstitial");
const RemoteRecord<std::vector<std::string>> ZibFireConfig::ANDROID_REWARDED("android_rewarded");
const RemoteRecord<std::vector<std::string>> ZibFireConfig::IOS_INTERSTITIAL("ios_interstitial");
const RemoteRecord<std::vector<std::string>> ZibFireConfig::IOS_REWARDED("ios_rewarded");
const RemoteRecord<std::vector<std::string>> ZibFireConfig::AMAZON_INTERSTITIAL("amazon_interstitial");
const RemoteRecord<std::vector<std::string>> ZibFireConfig::AMAZON_REWARDED("amazon_rewarded");
const RemoteSwitch ZibFireConfig::CAN_SHOW_LOCKED_BUTTON("can_show_locked_btn", false);

template class RemoteRecord<SpinWheelConfig>;
template class RemoteRecord<std::vector<PayWallConfig>>;
template class RemoteRecord<std::vector<std::string>>;

ZibFireConfig::PriceFactor::operator float() const {
    return Clamp(float(GetLong()) / 1000, 0.5f, 1.5f);
}

std::map<std::string, std::string> ZibFireConfig::defaultConfigValues() {
    std::map<std::string, std::string> values;
    for (const RemoteValue* value : RemoteValue::All())
        values[value->key] = value->builtIn;
    return values;
}

bool ZibFireConfig::GetBoolFromConfig(const std::string& key) {
    using Setting = ConfigDownloader::Config::Setting;
    static const std::map<std::string, bool Setting::*> SWITCHES = {
        {"enable_baby_rescue", &Setting::ENABLE_BABY_RESCUE},
        {"enable_icerush", &Setting::ENABLE_ICERUSH},
        {"enable_key_rush", &Setting::ENABLE_KEY_RUSH},
        {"enable_liveops", &Setting::ENABLE_LIVE_OPS},
        {"enable_bonusworld", &Setting::ENABLE_BONUS_WORLD},
        {"enable_paywall", &Setting::ENABLE_PAYWALL},
        {"enable_bird_treat", &Setting::ENABLE_BIRD_TREAT},
        {"enable_player_helper", &Setting::ENABLE_PLAYER_HELPER},
        {"enable_seasons", &Setting::ENABLE_SEASONS},
        {"enable_sweet_rush", &Setting::ENABLE_SWEET_RUSH},
        {"enable_tourney", &Setting::ENABLE_TOURNEY},
    };
    const auto found = SWITCHES.find(key);
    return found != SWITCHES.end() && ConfigDownloader::Instance()->config().setting.*found->second;
}

std::string ZibFireConfig::ToConfigString() {
    std::string line;
    for (const RemoteValue* value : RemoteValue::All()) {
        std::string name = value->key;
        std::transform(name.begin(), name.end(), name.begin(),
                       [](unsigned char c) { return char(std::toupper(c)); });
        line += (line.empty() ? "" : ", ") + name + "=" + value->GetText();
    }
    return line;
}

} // namespace orbrush
