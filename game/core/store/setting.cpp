#include "game/core/store/setting.h"

#include "engine/store/preference_store.h"
#include "game/core/device/identifiers.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "game/core/store/random_name.h"
#include "game/core/string_lib.h"

#include <optional>
#include <utility>

namespace orbrush {
namespace {
constexpr int AVATAR_COUNT = 12;
constexpr double SECONDS_BETWEEN_LOOKS = 0.5;
} // namespace

ZibSetting::UserSetting::UserSetting() : AvtaarId(App().random.Range(0, AVATAR_COUNT)) {}

void ZibSetting::UserSetting::Describe(Members& m) {
    m.Add("animationOn", &UserSetting::animationOn);
    m.Add("musicOn", &UserSetting::musicOn);
    m.Add("soundOn", &UserSetting::soundOn);
    m.Add("notificationOn", &UserSetting::notificationOn);
    m.Add("lifeNotificationOn", &UserSetting::lifeNotificationOn);
    m.Add("spinNotificationOn", &UserSetting::spinNotificationOn);
    m.Add("bonusLevelNotificationOn", &UserSetting::bonusLevelNotificationOn);
    m.Add("animalOn", &UserSetting::animalOn);
    m.Add("recordingOn", &UserSetting::recordingOn);
    m.Add("rewardedPreRoll", &UserSetting::rewardedPreRoll);
    m.Add("rewardedPreRoll_preLevelBoost", &UserSetting::rewardedPreRoll_preLevelBoost);
    m.Add("rewardedPreRoll_bonusworldBoost", &UserSetting::rewardedPreRoll_bonusworldBoost);
    m.Add("rewardedPreRoll_ingameBooost", &UserSetting::rewardedPreRoll_ingameBooost);
    m.Add("rewardedVideo", &UserSetting::rewardedVideo);
    m.Add("colorBlindMode", &UserSetting::colorBlindMode);
    m.Add("tapToShoot", &UserSetting::tapToShoot);
    m.Add("AvtaarId", &UserSetting::AvtaarId);
    m.Add("AvtaarName", &UserSetting::AvtaarName);
    m.Add("AvtaarCountry", &UserSetting::AvtaarCountry);
}

std::string ZibSetting::UserSetting::GetAvtaarName() {
    if (AvtaarName.empty())
        AvtaarName = RandomNameUtil::GetRandomName();
    return AvtaarName;
}

void ZibSetting::UserSetting::SetAvtaarName(const std::string& name) {
    if (!name.empty())
        AvtaarName = name;
    Instance()->OnAvtaarNameUpdate(AvtaarName);
}

void ZibSetting::UserSetting::SetAvtaarIconId(int id) {
    AvtaarId = id;
    Instance()->OnAvtaarIconIdUpdate(id);
}

std::string ZibSetting::UserSetting::GetAvtaarCountry() {
    if (AvtaarCountry.empty() && ZibIdentifiers::HasInstance())
        AvtaarCountry = ZibIdentifiers::Instance()->UserLocale.CountryCode;
    return AvtaarCountry.empty() ? "Country" : AvtaarCountry;
}

void ZibSetting::UserSetting::SetAvtaarCountry(const std::string& country) {
    if (country.empty())
        return;
    AvtaarCountry = country;
    Instance()->OnFlagUpdate(country);
}

std::string ZibSetting::UserSetting::ToString() const {
    const std::pair<const char*, std::string> choices[] = {
        {"animationOn", TrueOrFalse(animationOn)},
        {"musicOn", TrueOrFalse(musicOn)},
        {"soundOn", TrueOrFalse(soundOn)},
        {"notificationOn", TrueOrFalse(notificationOn)},
        {"lifeNotificationOn", TrueOrFalse(lifeNotificationOn)},
        {"spinNotificationOn", TrueOrFalse(spinNotificationOn)},
        {"animalOn", TrueOrFalse(animalOn)},
        {"recordingOn", TrueOrFalse(recordingOn)},
        {"rewardedPreRoll", TrueOrFalse(rewardedPreRoll)},
        {"colorBlindMode", std::to_string(colorBlindMode)},
        {"tapToShoot", TrueOrFalse(tapToShoot)},
        {"rewardedVideo", TrueOrFalse(rewardedVideo)},
    };
    std::string text;
    for (const auto& [name, value] : choices)
        text += (text.empty() ? "" : ", ") + std::string(name) + "=" + value;
    return "[UserSetting: " + text + "]";
}

/// What was drawn for who has no settings yet is a change, too: he keeps his face.
void ZibSetting::Init() {
    ReadSetting();
}

void ZibSetting::ReadSetting() {
    seen = App().plainStore->GetText(PP_KEY);
    if (seen.empty())
        return;
    const auto stored = ZibJsonConvert::Deserialize<std::optional<UserSetting>>(seen, UserSetting());
    if (stored)
        userSetting = *stored;
    else
        ZibLog::Error("User Setting is null");
}

void ZibSetting::OnStep() {
    if (App().clock.realTime < nextLook)
        return;
    nextLook = App().clock.realTime + SECONDS_BETWEEN_LOOKS;
    if (seen != ZibJsonConvert::Serialize(userSetting))
        SaveSetting();
}

void ZibSetting::SaveSetting() {
    seen = ZibJsonConvert::Serialize(userSetting);
    ZibJsonConvert::SerializePlayerPrefs(PP_KEY, userSetting);
    ZibLog::Dbg("Saving Setting = " + userSetting.ToString());
}

} // namespace orbrush
