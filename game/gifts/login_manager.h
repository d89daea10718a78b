#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Knows when the game was installed here and when it was last played. Who was away for more than five days
/// is welcomed on the map with a gift, three times at most.
class LoginManager : public ZibSingleton<LoginManager> {
public:
    static constexpr const char *PP_KEY_LAST_LOGIN = "LoginManager.LastLogin",
                                *PP_KEY_GAME_INSTALL = "LoginManager.GameInstall",
                                *PP_KEY_DEAD_USER_GIFTS = "LoginManager.NumberOfDeadUserGifts",
                                *PP_KEY_WELCOMED = "LoginManager.Welcomed"; // after that last activity

    /// As another device has told the makers' service; whoever loads that sets it.
    DateTime ServerLastActivityTime;
    bool force = false; // days are counted by the trusted clock, once that is sure

    // By the device's clock; the smallest date while unknown:
    static DateTime LastPlayerActivityTime();
    static void SetLastPlayerActivityTime(DateTime time);
    static DateTime GameInstallTime();
    static int NumberOfDeadUserGiftsGiven();

    bool IsDeadUser();
    int GetInactiveDays() const;

    void Init() override;
    void Save() override;

private:
    bool IsWelcomeDue();
    Ref<Object> ShowDeadUserGiftPopup();
    static void GiveDeadUserGifts(int inactiveDays);
};

} // namespace orbrush
