#pragma once

#include <string>
#include <vector>

namespace orbrush {

class Members;

/// Where the game finds its servers: resources/settings/Addresses.json. No address ends in a slash.
struct Addresses {
    std::vector<std::string> timeSites; // any large public sites: only their "Date" header is read
    std::string dataServer;             // the makers' tables and pictures
    std::string geoIpService;           // tells the country of whoever asks
    std::string otherGames;             // a page of the store

    static void Describe(Members& members);
    /// Tests put their own servers in.
    static Addresses& Get();
};

/// For logs: what stands behind the "?" may be somebody's secret.
std::string WithoutQuery(const std::string& url);

} // namespace orbrush
