#pragma once

#include <string>

namespace orbrush {

/// The makers' own service.
class Zibas {
public:
    /// What the service calls this game: resources/settings/ZibasAPISetting.json.
    static std::string GameId();
};

} // namespace orbrush
