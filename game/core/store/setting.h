#pragma once

#include "engine/reflect/describe.h"
#include "game/core/singleton.h"

#include <string>

namespace orbrush {

/// The player's own choices. Read and changed in place, from anywhere:
///
///     if (ZibSetting::Instance()->userSetting.musicOn) ...
///
/// A change is in the store within a second.
class ZibSetting : public ZibSingleton<ZibSetting> {
public:
    static constexpr const char* PP_KEY = "ZibSetting";

    /// The names are those of the saved record.
    struct UserSetting {
        bool animationOn = true;
        bool musicOn = true;
        bool soundOn = true;
        bool notificationOn = true;
        bool lifeNotificationOn = true;
        bool spinNotificationOn = true;
        bool bonusLevelNotificationOn = true;
        bool animalOn = true; // on the map and in levels
        bool recordingOn = false;
        bool rewardedPreRoll = true; // a gift for a video first asks
        bool rewardedPreRoll_preLevelBoost = true;
        bool rewardedPreRoll_bonusworldBoost = true;
        bool rewardedPreRoll_ingameBooost = true;
        bool rewardedVideo = true;
        int colorBlindMode = 0; // 0 is off
        bool tapToShoot = true;
        int AvtaarId;
        std::string AvtaarName;
        std::string AvtaarCountry;

        UserSetting(); // with a random avatar
        static void Describe(Members& members);

        std::string GetAvtaarName(); // makes one up when there is none yet
        void SetAvtaarName(const std::string& name);
        void SetAvtaarIconId(int id);
        std::string GetAvtaarCountry(); // the device's country when none was chosen
        void SetAvtaarCountry(const std::string& country);

        std::string ToString() const; // for the log, which doesn't name the player
    };
    UserSetting userSetting;

    Signal<int> OnAvtaarIconIdUpdate;
    Signal<const std::string&> OnAvtaarNameUpdate;
    Signal<const std::string&> OnFlagUpdate;

    /// For code that may run before the start is over, or after the end.
    static bool HasUserSetting() { return HasInstance(); }

    void Init() override;
    void OnStep() override;
    void Save() override { SaveSetting(); }
    void SaveSetting();

private:
    void ReadSetting();

    std::string seen; // the record's text when it was last looked at
    double nextLook = 0;
};

} // namespace orbrush
