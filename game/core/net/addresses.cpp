/*
 * Reads the game's addresses from a JSON resource into one application service. Describe ties the
 * keys of that resource to the fields, and Get hands out the held copy by reference, so a change
 * made through it reaches later callers. WithoutQuery works apart from this, on any address.
 */
#include "game/core/net/addresses.h"

#include "engine/app/application.h"
#include "game/core/store/json_convert.h"

namespace orbrush {
namespace {

struct LoadedAddresses {
    // If nothing can be read, the strings and lists are empty.
    Addresses addresses =
        ZibJsonConvert::ReadResource<Addresses>("settings/Addresses.json").value_or(Addresses());
};

} // namespace

void Addresses::Describe(Members& m) {
    m.Add("timeSites", &Addresses::timeSites);
    m.Add("dataServer", &Addresses::dataServer);
    m.Add("service", &Addresses::service);
    m.Add("geoIpService", &Addresses::geoIpService);
    m.Add("otherGames", &Addresses::otherGames);
    m.Add("makersPage", &Addresses::makersPage);
    m.Add("gamePages", &Addresses::gamePages);
    m.Add("gamePagesAmazon", &Addresses::gamePagesAmazon);
    m.Add("storePage", &Addresses::storePage);
    m.Add("storePageAmazon", &Addresses::storePageAmazon);
    m.Add("website", &Addresses::website);
    m.Add("gameLink", &Addresses::gameLink);
    m.Add("support", &Addresses::support);
    m.Add("socialNetwork", &Addresses::socialNetwork);
}

Addresses& Addresses::Get() {
    return App().Service<LoadedAddresses>().addresses;
}

std::string WithoutQuery(const std::string& url) {
    // "a/b?id=7" becomes "a/b". Without a "?" find gives npos, and the whole address stays.
    return url.substr(0, url.find('?'));
}

} // namespace orbrush
