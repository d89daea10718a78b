#include "game/ads/ad_network.h"

#include "engine/base/text.h"
#include "game/core/device/identifiers.h"
#include "game/core/log.h"
#include "game/core/string_lib.h"
#include "game/services/config/config_downloader.h"
#include "platform/ads/ad_service.h"

#include <algorithm>
#include <utility>

namespace orbrush {

EnumNames NamesOf(AdNetwork) {
    return {{"None", 0},     {"Admob", 1},      {"Applovin", 2}, {"Chartboost", 3},
            {"Facebook", 4}, {"Ironsource", 5}, {"UnityAds", 6}, {"Vungle", 7},
            {"AdColony", 8}, {"Mintegral", 9},  {"Unknown", 10}};
}

AdNetwork GetAdNetwork(std::string adapter) {
    static constexpr std::pair<const char*, AdNetwork> SIGNS[] = {
        {"applovin", AdNetwork::Applovin},     {"admob", AdNetwork::Admob},
        {"chartboost", AdNetwork::Chartboost}, {"facebook", AdNetwork::Facebook},
        {"ironsource", AdNetwork::Ironsource}, {"unity", AdNetwork::UnityAds},
        {"adcolony", AdNetwork::AdColony},     {"mintegral", AdNetwork::Mintegral},
        {"vungle", AdNetwork::Vungle}};
    adapter = ToLower(adapter);
    for (auto& [sign, network] : SIGNS)
        if (adapter.find(sign) != adapter.npos)
            return network;
    if (!adapter.empty())
        ZibLog::Error("Unknown Adapter: " + adapter);
    return AdNetwork::Admob;
}

double RevenueOf(const AdValue& value) {
    constexpr double LEAST_ESTIMATE = 0.0001, LEAST = 0.00001;
    double revenue = double(value.micros) / 1e6;
    if (value.precision != AdValue::Precise) {
        const int most = ConfigDownloader::Instance()->config().GetAdPrecisionVal(GetCountryNameOfLength2());
        revenue = std::clamp(revenue, LEAST_ESTIMATE, double(most));
    }
    return std::max(revenue, LEAST);
}

std::string NameOfPrecision(const AdValue& value) {
    static constexpr const char* NAMES[] = {"Unknown", "Estimated", "PublisherProvided", "Precise"};
    return NAMES[value.precision];
}

std::string GetCountryNameOfLength2() {
    std::string code = ZibIdentifiers::Instance()->UserLocale.CountryCode;
    if (code.size() > 2 && ToLower(code) != "unknown")
        code = ZibStringLib::ConvertToISO2Country(code);
    return code.size() == 2 ? ToLower(code) : "default";
}

} // namespace orbrush
