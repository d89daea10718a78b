#include "game/core/device/identifiers.h"

#include "engine/base/crypto.h"
#include "engine/store/preference_store.h"
#include "game/core/string_lib.h"
#include "platform/device/device.h"

namespace orbrush {

void ZibIdentifiers::Initialize() {
    if (std::exchange(isInited, true))
        return;
    OrigAdvertiserId = DUMMY_ADV_ID; // desktops have no advertising id
    SetLocale();
}

void ZibIdentifiers::SetCountry(const std::string& code) {
    country = code;
    if (isInited)
        SetLocale();
}

void ZibIdentifiers::SetLocale() {
    const std::string code = ZibStringLib::IsISO3CountryValid(country) ? country : "US";
    UserLocale = {code.size() == 3 ? code : ZibStringLib::ConvertToISO3Country(code), "", "EN"};
    OnLocaleUpdate();
}

std::string ZibIdentifiers::DeviceId() const {
    return DeviceIdentifier();
}

std::string ZibIdentifiers::GetIdentifier() const {
    if (HasValidAdvId())
        return "Advert:" + OrigAdvertiserId;
    if (const std::string device = DeviceId(); !device.empty())
        return "Device:" + device;
    PreferenceStore& store = *App().plainStore;
    if (!store.HasKey(PP_IDENTIFIER_KEY))
        store.SetText(PP_IDENTIFIER_KEY, "Random:" + NewGuid());
    return store.GetText(PP_IDENTIFIER_KEY);
}

} // namespace orbrush
