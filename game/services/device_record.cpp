#include "game/services/device_record.h"

#include "engine/reflect/describe.h"
#include "game/backend/zibas.h"
#include "game/core/device/identifiers.h"
#include "game/core/version.h"
#include "game/services/location_reader.h"
#include "game/services/push/push_notification.h"
#include "game/services/social/sp_facebook.h"
#include "platform/accounts/sign_in_desk.h"
#include "platform/device/device.h"
#include "platform/device/language.h"

#include <algorithm>
#include <span>
#include <utility>

namespace orbrush {

namespace {

constexpr std::pair<const char*, std::string RegisterDeviceRequest::*> TEXTS[] = {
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
    {"AndroidId", &RegisterDeviceRequest::AndroidId},
    {"GoogId", &RegisterDeviceRequest::GoogId},
    {"GoogName", &RegisterDeviceRequest::GoogName},
    {"GCId", &RegisterDeviceRequest::GCId},
    {"GCName", &RegisterDeviceRequest::GCName},
    {"GCAlias", &RegisterDeviceRequest::GCAlias},
    {"IosDeviceId", &RegisterDeviceRequest::IosDeviceId},
    {"FbId", &RegisterDeviceRequest::FbId},
    {"FbName", &RegisterDeviceRequest::FbName},
    {"FbEmail", &RegisterDeviceRequest::FbEmail},
    {"FbAgeRange", &RegisterDeviceRequest::FbAgeRange},
    {"ZibasUserId", &RegisterDeviceRequest::ZibasUserId},
    {"FireAuthId", &RegisterDeviceRequest::FireAuthId}};
constexpr size_t OWNER = 2; // as many say whose record it is

} // namespace

void RegisterDeviceRequest::Describe(Members& m) {
    for (const auto& [name, text] : TEXTS)
        m.Add(name, text).LeaveOutWhenEmpty();
    m.Add("Tier", &RegisterDeviceRequest::Tier);
}

bool RegisterDeviceRequest::HasNewDataToUpload(const RegisterDeviceRequest& old) const {
    return std::ranges::any_of(TEXTS, [&](const auto& each) {
        const std::string& text = this->*each.second;
        return !text.empty() && text != old.*each.second;
    });
}

void RegisterDeviceRequest::RemoveDuplicates(const RegisterDeviceRequest& exist) {
    for (const auto& [name, text] : std::span(TEXTS).subspan(OWNER))
        if (this->*text == exist.*text)
            (this->*text).clear();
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
    if (const ProviderAccount* player = App().Service<SignInDesk>().Current(SignInDesk::PLAY_GAMES)) {
        GoogId = player->Subject;
        GoogName = player->Name;
    }
    const auto& user = SPFacebook::Instance()->s_CurrentUser;
    if (SPFacebook::Instance()->IsLoggedIn() && user) {
        FbId = user->Id;
        FbName = user->Name;
        FbEmail = user->Email;
    }
    ZibasUserId = Zibas::Old().id;
    FireAuthId = Zibas::FireAuthId();
}

} // namespace orbrush
