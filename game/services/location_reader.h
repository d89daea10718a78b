#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/services/config/viewer_data.h"

#include <optional>
#include <string>

namespace orbrush {

/// The player's country, as the back-end told it last.
class ZibLocationReader : public ZibSingleton<ZibLocationReader> {
public:
    static constexpr Notice<> OnCountryUpdate;

    std::string CountryCodeISO2() const { return viewerData ? viewerData->Country : ""; }
    std::string CountryName() const { return viewerData ? viewerData->CountryName : ""; }

    /// For the back-end's client.
    void LocationFetched(const std::optional<ViewerData>& data);

    void Init() override;

private:
    static constexpr const char* PP_LOCATION_DATA = "ZibLocationReader.PP_LOCATION_DATA";
    void Tell();

    std::optional<ViewerData> viewerData;
};

} // namespace orbrush
