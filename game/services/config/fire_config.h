#pragma once

#include "game/services/config/remote_value.h"

#include <map>

namespace orbrush {

struct PayWallConfig;
template <class T> class RemoteRecord;

/// Sent in thousandths; from 0.5 to 1.5.
class RemoteFactor : public RemoteValue {
public:
    RemoteFactor(const char* key, int thousandths) : RemoteValue(key, std::to_string(thousandths)) {}
    operator float() const;
};

/// What the makers can switch and tune from afar, of what several folders read or the heart of the game. Each
/// reads like a constant:
///
///     if (ZibFireConfig::ENABLE_ANIMATIONS && level >= ZibFireConfig::AD_LEVEL) ...
///
/// A feature defines its own where it reads them (see RemoteValue).
class ZibFireConfig {
public:
    // A value can be a set of these.
    enum class WillChurnStrategy { None = 0, GiveGift = 1, AwardBalls = 2 };
    enum class SkillStrategy { None = 0, Add = 1, Subtract = 2 };

    static const RemoteSwitch PREDICTED_CHURN, ENABLE_BONUS_WORLD, INFINITE_BONUS_WORLD_TICKET,
        ENABLE_PAYWALL, ENABLE_PLAYER_HELPER, ENABLE_SEASONS, ENABLE_NOTIFY_TRACKING, CAN_SHOW_CROSS_PROMO,
        ENABLE_ANIMATIONS, ENABLE_SUBSCRIPTIONS, CAN_SHOW_LOCKED_BUTTON;
    static const RemoteChoice<WillChurnStrategy> WILL_CHURN_STRATEGY;
    static const RemoteChoice<SkillStrategy> SKILL_STRATEGY;
    static const RemoteNumber LEVELUP_STRATEGY_ID, AD_LEVEL, REWARDED_AD_LEVEL, MATCHLESS_THRESHOLD,
        OUT_OF_BOX_OFFER;
    static const RemoteFactor CONTINUE_PRICE_MULTI;
    static const RemoteRecord<std::vector<PayWallConfig>> PAYWALL_CONFIG;

    /// For the platform, which gives them until it has fetched others.
    static std::map<std::string, std::string> defaultConfigValues();
};

} // namespace orbrush
