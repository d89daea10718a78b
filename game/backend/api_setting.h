#pragma once

#include <string>

namespace orbrush {

class Members;

/// What the makers' service calls this game: resources/settings/ZibasAPISetting.json. The password lies with
/// the key.
struct ZibasAPISetting {
    std::string gameId, client, packageName;

    static const ZibasAPISetting& Instance();
    static void Describe(Members& members);
};

} // namespace orbrush
