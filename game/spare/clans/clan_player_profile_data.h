#pragma once

#include "engine/reflect/describe.h"

#include <string>

namespace orbrush {

/// A smaller card of a clan's member, which no call carries.
struct ClanPlayerProfileData {
    std::string Name, Avtaar, Country;
    static void Describe(Members& m) {
        m.Add("Name", &ClanPlayerProfileData::Name);
        m.Add("Avtaar", &ClanPlayerProfileData::Avtaar);
        m.Add("Country", &ClanPlayerProfileData::Country);
    }
};

} // namespace orbrush
