#pragma once

#include <string>
#include <vector>

namespace orbrush {

class Members;

/// Where the game finds its servers: resources/settings/Addresses.json. No address ends in a slash.
struct Addresses {
    std::vector<std::string> timeSites; // any large public sites: only their "Date" header is read
    /// The makers' tables and pictures. Empty: the service has the tables, and nobody the rest.
    std::string dataServer;
    std::string service;      // of the makers, without a slash; empty: one is started on this machine
    std::string geoIpService; // tells the country of whoever asks
    std::string otherGames;   // a page of the store
    std::string makersPage;   // the same on the makers' own site, for stores that have none
    // Any game's page, which is told by a query. The later ones are for who can't open the first.
    std::vector<std::string> gamePages, gamePagesAmazon;
    std::string storePage; // this game's own
    std::string storePageAmazon;
    std::string website;       // the game's page
    std::string gameLink;      // a short way there, as people write it
    std::string support;       // a mail address
    std::string socialNetwork; // where it keeps the faces of its people

    static void Describe(Members& members);
    /// Tests put their own servers in.
    static Addresses& Get();
};

/// For logs: what stands behind the "?" may be somebody's secret.
std::string WithoutQuery(const std::string& url);

} // namespace orbrush
