#pragma once

#include "game/core/singleton.h"

#include <string>
#include <vector>

namespace orbrush {

class Members;

struct ZibLocalNotificationTemplate {
    int id = 0;
    bool pictureAdded = false, rewardCollected = false;
    std::string title, message;
    DateTime fireDate; // by the device's clock

    bool IsFired() const { return fireDate < App().DeviceTime(); }
    static void Describe(Members& members);
};

/// The notifications that promise something, so that the game knows after a restart which one the player came
/// by.
class ZibLocalNotificationManager : public ZibSingletonUpdater<ZibLocalNotificationManager> {
public:
    static constexpr const char* PP_KEY = "NotificationManagerKey2";

    void SaveNotificationLocal(int id, const std::string& title, const std::string& message,
                               int64_t timeInSec, bool isPictureAdded);
    void CancelLocalNotification(int id);
    void CancelAllLocalNotifications();
    void OnRewardCollected(int id);
    /// From the store. Those that were due already only when all are asked for.
    const std::vector<ZibLocalNotificationTemplate>& LoadPendingNotifications(bool includeAll);

    void Init() override;
    void ZibUpdate() override;
    void Save() override { ZibUpdate(); }

private:
    struct ZibLocalNotificationData {
        std::vector<ZibLocalNotificationTemplate> pendingNotifications;
        static void Describe(Members& members);
    };
    void SaveNotifications();

    ZibLocalNotificationData localNotificationData;
    bool savePending = false; // a change is written soon
};

} // namespace orbrush
