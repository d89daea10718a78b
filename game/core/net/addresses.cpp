#include "game/core/net/addresses.h"

#include "engine/app/application.h"
#include "game/core/store/json_convert.h"

namespace orbrush {
namespace {

struct LoadedAddresses {
    Addresses addresses =
        ZibJsonConvert::ReadResource<Addresses>("settings/Addresses.json").value_or(Addresses());
};

} // namespace

void Addresses::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, Addresses, timeSites, dataServer, service, geoIpService, otherGames, makersPage,
                    gamePages, gamePagesAmazon, storePage, storePageAmazon, website, gameLink, support,
                    socialNetwork);
}

Addresses& Addresses::Get() {
    return App().Service<LoadedAddresses>().addresses;
}

std::string WithoutQuery(const std::string& url) {
    return url.substr(0, url.find('?'));
}

} // namespace orbrush
