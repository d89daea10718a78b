#pragma once

namespace orbrush {

/// The makers' own service, which doesn't exist yet. In its place resources/service/config.json is the game
/// configuration that it would send, and the pictures that this names are drawn from resources/art/promo.
/// Reached by App().Service<MakersService>().
class MakersService {
public:
    static constexpr const char* CONFIG = "service/config.json"; // among the resources
    static constexpr const char* PICTURES = "https://service.orbrush.example/promo/";

    MakersService();
};

} // namespace orbrush
