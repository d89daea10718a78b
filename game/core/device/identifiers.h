#pragma once

#include "game/core/singleton.h"

#include <string>

namespace orbrush {

struct ZibLocale {
    std::string CountryCode; // three letters
    std::string CountryName;
    std::string LanguageCode;
};

/// Who this player and device are to the game's services.
class ZibIdentifiers : public ZibSingleton<ZibIdentifiers> {
public:
    static constexpr const char* DUMMY_ADV_ID = "00000000-0000-0000-0000-000000000000";
    static constexpr const char* PP_IDENTIFIER_KEY = "ZibIdentifiers.MyIdentifier";

    /// Once in a run: asks for the ids and sets the locale.
    void Initialize();
    /// For whoever learns the player's country, by its two- or three-letter code.
    void SetCountry(const std::string& code);

    std::string OrigAdvertiserId; // empty until the platform has answered
    bool IsTrackingEnabled = true;
    ZibLocale UserLocale; // empty until Initialize
    Signal<> OnLocaleUpdate;

    bool HasAdvId() const { return !OrigAdvertiserId.empty(); }
    bool HasValidAdvId() const { return HasAdvId() && OrigAdvertiserId != DUMMY_ADV_ID; }
    /// The advertising id, or what GetIdentifier gives in its place.
    std::string ZibAdvertiserId() const { return HasValidAdvId() ? OrigAdvertiserId : GetIdentifier(); }
    /// The best id there is, behind its kind: "Device:..."
    std::string GetIdentifier() const;
    std::string DeviceId() const;
    std::string Platform() const { return "Linux"; }

private:
    void SetLocale();

    bool isInited = false;
    std::string country;
};

} // namespace orbrush
