#include "game/services/location_reader.h"

#include "game/core/device/identifiers.h"
#include "game/core/store/json_convert.h"

namespace orbrush {

void ZibLocationReader::Init() {
    viewerData = ZibJsonConvert::DeserializeObscuredPrefs<std::optional<ViewerData>>(PP_LOCATION_DATA);
    if (viewerData)
        Tell();
}

void ZibLocationReader::LocationFetched(const std::optional<ViewerData>& data) {
    if (!data)
        return;
    viewerData = data;
    ZibJsonConvert::SerializeObscuredPrefs(PP_LOCATION_DATA, viewerData);
    Tell();
}

void ZibLocationReader::Tell() {
    ZibIdentifiers::Instance()->SetCountry(CountryCodeISO2());
    OnCountryUpdate();
}

} // namespace orbrush
