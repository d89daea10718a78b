#include "game/services/config/fire_config.h"

#include "engine/base/vector.h"
#include "game/services/config/config_downloader.h"
#include "game/services/config/pay_wall_config.h"
#include "game/services/config/remote_record.h"

#include <algorithm>

namespace orbrush {

const RemoteSwitch ZibFireConfig::PREDICTED_CHURN("predicted_churn", false);
const RemoteChoice<ZibFireConfig::WillChurnStrategy> ZibFireConfig::WILL_CHURN_STRATEGY("will_churn_strategy",
                                                                                        3);
const RemoteChoice<ZibFireConfig::SkillStrategy> ZibFireConfig::SKILL_STRATEGY("skill_strategy", 3);
const RemoteNumber ZibFireConfig::LEVELUP_STRATEGY_ID("levelup_strategy_id", 2);
const RemoteSwitch ZibFireConfig::ENABLE_BONUS_WORLD("enable_bonusworld", false);
const RemoteSwitch ZibFireConfig::INFINITE_BONUS_WORLD_TICKET("bonusworld_infinite_life", false);
const RemoteNumber ZibFireConfig::AD_LEVEL("ad_level", 11);
const RemoteNumber ZibFireConfig::REWARDED_AD_LEVEL("rewarded_ad_level", 21);
const RemoteSwitch ZibFireConfig::ENABLE_PAYWALL("enable_paywall", false); // unread
const RemoteSwitch ZibFireConfig::ENABLE_PLAYER_HELPER("enable_player_helper", false);
const RemoteNumber ZibFireConfig::MATCHLESS_THRESHOLD("matchless_threshold", 7);
const RemoteFactor ZibFireConfig::CONTINUE_PRICE_MULTI("continue_price_multi", 1000);
const RemoteSwitch ZibFireConfig::ENABLE_SEASONS("enable_seasons", false); // unread
const RemoteSwitch ZibFireConfig::ENABLE_NOTIFY_TRACKING("enable_notify_tracking", true);
const RemoteSwitch ZibFireConfig::CAN_SHOW_CROSS_PROMO("can_show_cross_promo", true);
const RemoteSwitch ZibFireConfig::ENABLE_ANIMATIONS("enable_animation", true);
const RemoteSwitch ZibFireConfig::ENABLE_SUBSCRIPTIONS("enable_subscriptions", true);
const RemoteNumber ZibFireConfig::OUT_OF_BOX_OFFER("continue_iap", 3);
const RemoteRecord<std::vector<PayWallConfig>> ZibFireConfig::PAYWALL_CONFIG("paywall_config"); // unread
const RemoteSwitch ZibFireConfig::CAN_SHOW_LOCKED_BUTTON("can_show_locked_btn", false);         // unread

// --- Nothing reads these any more, as little as those that are marked above. Who has set them from afar
// still finds them in the list of all.

namespace {

enum class LevelUnlockStrategy { None = 0, FiveHundred = 1, Infinite = 2 };
const RemoteSwitch ENABLE_GOLDPINRUSH("enable_goldpinrush", true);                         // unread
const RemoteSwitch ENABLE_SWEET_RUSH("enable_sweet_rush", false);                          // unread
const RemoteSwitch ENABLE_BIRD_TREAT("enable_bird_treat", false);                          // unread
const RemoteSwitch ENABLE_BABY_RESCUE("enable_baby_rescue", false);                        // unread
const RemoteSwitch BONUS_WORLD_SHOW_AD("bonusworld_show_ad", false);                       // unread
const RemoteSwitch MAX_LIFE_INCREASE_NEW("max_life_increase_new", false);                  // unread
const RemoteSwitch FORCE_ATT_ALERT("force_att_alert", true);                               // unread
const RemoteSwitch ENABLE_STAR_DUEL("enable_star_duel", true);                             // unread
const RemoteSwitch ENABLE_HOLIDAY_REWARDS("enable_holiday_rewards", false);                // unread
const RemoteSwitch ENABLE_FACEBOOK_LOGIN("enable_facebook_login", true);                   // unread
const RemoteChoice<LevelUnlockStrategy> LEVEL_UNLOCK_STRATEGY("level_unlock_strategy", 0); // unread
const RemoteNumber BONUS_WORLD_BOOSTER_PRICE("bonusworld_booster_price", 20);              // unread
const RemoteNumber SALE_MULTIPLIER("sale_multiplier", 1);                                  // unread
const RemoteNumber PRE_LEVEL_UI_ID("pre_level_ui_id", 1);                                  // unread
const RemoteRecord<std::vector<std::string>> ANDROID_INTERSTITIAL("android_interstitial"); // unread
const RemoteRecord<std::vector<std::string>> ANDROID_REWARDED("android_rewarded");         // unread
const RemoteRecord<std::vector<std::string>> IOS_INTERSTITIAL("ios_interstitial");         // unread
const RemoteRecord<std::vector<std::string>> IOS_REWARDED("ios_rewarded");                 // unread
const RemoteRecord<std::vector<std::string>> AMAZON_INTERSTITIAL("amazon_interstitial");   // unread
const RemoteRecord<std::vector<std::string>> AMAZON_REWARDED("amazon_rewarded");           // unread

} // namespace

RemoteFactor::operator float() const {
    return Clamp(float(GetLong()) / 1000, 0.5f, 1.5f);
}

std::map<std::string, std::string> ZibFireConfig::defaultConfigValues() {
    std::map<std::string, std::string> values;
    for (const RemoteValue* value : RemoteValue::All())
        values[value->key] = value->builtIn;
    return values;
}

} // namespace orbrush
