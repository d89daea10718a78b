#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "platform/push/push_messages.h"

#include <string>

namespace orbrush {

/// Knows by which token the makers reach this installation, and hands on what they send.
class ZibFirePushNotification : public ZibSingleton<ZibFirePushNotification> {
public:
    static constexpr float INIT_MESSAGING_EVENT_HOURS = 12;
    static constexpr const char* INIT_MESSAGING_EVENT_NAME = "ZibFirePushNotification.INIT_MESSAGING_EVENT";
    static constexpr const char* PUSH_TOKEN = "ZibFirePushNotification.PushToken";
    static constexpr const char* ADMIN_GIFT_KEY = "AdminGift";

    std::string PushToken; // empty until it is known

    static constexpr Notice<const std::string&> PushTokenLoaded;
    /// Somebody says that the makers have a gift for this player, as JSON of an AdminGift. Whether that is
    /// so, their configuration tells.
    static constexpr Notice<const std::string&> AdminGiftReceived;

    void Init() override;
    void RefreshPause() override;

private:
    int attribution = 0; // listens to the token
    void GetTokenAsync();
    void OnTokenReceived(const std::string& token);
    void OnTokenLoaded(const std::string& token);
    void OnMessageReceived(const PushMessage& message);
};

} // namespace orbrush
