#pragma once

#include "engine/reflect/describe.h"

#include <string>
#include <vector>

namespace orbrush {

/// Another game that this one advertises, as the makers' server describes it.
struct PromoApp {
    enum Status { NONE = 0, NOT_INSTALLED = 1, INSTALLED = 2 };

    std::string name, description;
    std::string package, iosId, appsflyerIosId, amazonPackage, iosUrl;
    std::vector<std::string> iconUrls, interstitialUrls;
    int rankOrder = 0;
    int weightage = 0; // how often it is picked
    Status status = NONE;

    static void Describe(Members& m) {
        m.Add("name", &PromoApp::name);
        m.Add("description", &PromoApp::description);
        m.Add("package", &PromoApp::package);
        m.Add("iosId", &PromoApp::iosId);
        m.Add("appsflyerIosId", &PromoApp::appsflyerIosId);
        m.Add("amazonPackage", &PromoApp::amazonPackage);
        m.Add("iosUrl", &PromoApp::iosUrl);
        m.Add("iconUrls", &PromoApp::iconUrls);
        m.Add("interstitialUrls", &PromoApp::interstitialUrls);
        m.Add("rankOrder", &PromoApp::rankOrder);
        m.Add("weightage", &PromoApp::weightage);
        m.Add("status", &PromoApp::status);
    }
};

} // namespace orbrush
