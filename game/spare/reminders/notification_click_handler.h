#pragma once

#include "game/core/singleton.h"

#include <string>

namespace orbrush {

/// What a pressed notification asks the game to do, until somebody has done it.
class NotificationClickHandler : public ZibSingleton<NotificationClickHandler> {
public:
    enum class Action { None, OpenShop, OpenWelcomeDeal, ApplyPromoCode, FreeCoins };
    static constexpr const char *ADMIN_GIFT_KEY = "AdminGift", *PROMO_CODE_KEY = "PromoCode",
                                *COIN_GIFT_KEY = "CoinsGift";

    Action PendingNotificationAction = Action::None;
    std::string Rewards;

    void SetPendingNotificationAction(Action action, const std::string& reward) {
        PendingNotificationAction = action;
        Rewards = reward;
    }
    void ResetPendingNotificationAction() { PendingNotificationAction = Action::None; }
};

} // namespace orbrush
