#pragma once

#include "engine/reflect/describe.h"

#include <string>

namespace orbrush {

/// A smaller card of a clan's member, which no call carries.
struct ClanPlayerProfileData {
    std::string Name, Avtaar, Country;
    static void Describe(Members& m) { ORBRUSH_MEMBERS(m, ClanPlayerProfileData, Name, Avtaar, Country); }
};

} // namespace orbrush
