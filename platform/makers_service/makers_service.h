#pragma once

namespace orbrush {

/// What the makers' service doesn't send yet: resources/service/config.json is the game configuration in its
/// place, and the pictures that this names are drawn from resources/art/promo.
/// Reached by App().Service<MakersService>().
class MakersService {
public:
    static constexpr const char* CONFIG = "service/config.json"; // among the resources
    static constexpr const char* PICTURES = "https://service.orbrush.example/promo/";

    MakersService();
};

} // namespace orbrush
