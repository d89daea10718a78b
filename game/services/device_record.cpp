#include "game/services/device_record.h"

#include "engine/reflect/describe.h"
#include "game/backend/zibas.h"
#include "game/core/device/identifiers.h"
#include "game/core/version.h"
#include "game/services/location_reader.h"
#include "game/services/push/push_notification.h"
#include "game/services/social/sp_facebook.h"
#include "platform/device/device.h"
#include "platform/device/language.h"

namespace orbrush {

void RegisterDeviceRequest::Describe(Members& m) {
    const std::pair<const char*, std::string RegisterDeviceRequest::*> texts[] = {
        {"AdvId", &RegisterDeviceRequest::AdvId},
        {"GameId", &RegisterDeviceRequest::GameId},
        {"OrigAdvId", &RegisterDeviceRequest::OrigAdvId},
        {"AppVersion", &RegisterDeviceRequest::AppVersion},
        {"DeviceId", &RegisterDeviceRequest::DeviceId},
        {"Platform", &RegisterDeviceRequest::Platform},
        {"SysDetails", &RegisterDeviceRequest::SysDetails},
        {"SysLang", &RegisterDeviceRequest::SysLang},
        {"Resolution", &RegisterDeviceRequest::Resolution},
        {"Language", &RegisterDeviceRequest::Language},
        {"Country", &RegisterDeviceRequest::Country},
        {"CountryName", &RegisterDeviceRequest::CountryName},
        {"RegionName", &RegisterDeviceRequest::RegionName},
        {"FirebasePushToken", &RegisterDeviceRequest::FirebasePushToken},
        {"FbId", &RegisterDeviceRequest::FbId},
        {"FbName", &RegisterDeviceRequest::FbName},
        {"FbEmail", &RegisterDeviceRequest::FbEmail}};
    for (const auto& [name, text] : texts)
        m.Add(name, text).LeaveOutWhenEmpty();
    m.Add("Tier", &RegisterDeviceRequest::Tier);
}

void RegisterDeviceRequest::Initialize() {
    const ZibIdentifiers& identifiers = *ZibIdentifiers::Instance();
    const ZibLocationReader& location = *ZibLocationReader::Instance();
    const Vec2 screen = App().ScreenSize();
    AdvId = identifiers.ZibAdvertiserId();
    GameId = Zibas::GameId();
    OrigAdvId = identifiers.OrigAdvertiserId;
    AppVersion = APP_VERSION;
    DeviceId = identifiers.DeviceId();
    Platform = identifiers.Platform();
    SysDetails = SystemDetails();
    SysLang = DeviceLanguage();
    Resolution = std::to_string(int(screen.x)) + " x " + std::to_string(int(screen.y));
    Language = identifiers.UserLocale.LanguageCode;
    Country =
        location.CountryCodeISO2().empty() ? identifiers.UserLocale.CountryCode : location.CountryCodeISO2();
    CountryName = location.CountryName();
    FirebasePushToken = ZibFirePushNotification::Instance()->PushToken;
    const auto& user = SPFacebook::Instance()->s_CurrentUser;
    if (SPFacebook::Instance()->IsLoggedIn() && user) {
        FbId = user->Id;
        FbName = user->Name;
        FbEmail = user->Email;
    }
}

} // namespace orbrush
