#pragma once

#include "engine/reflect/describe.h"

#include <string>

namespace orbrush {

/// Where the back-end sees this player.
struct ViewerData {
    std::string Country; // two letters
    std::string CountryName;
    bool IsDesktop = false;

    static void Describe(Members& m) {
        m.Add("Country", &ViewerData::Country);
        m.Add("CountryName", &ViewerData::CountryName);
        m.Add("IsDesktop", &ViewerData::IsDesktop);
    }
};

} // namespace orbrush
