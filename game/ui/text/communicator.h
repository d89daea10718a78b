#pragma once

#include <string>
#include <vector>

namespace orbrush {

/// What the game is called, where it can be found, and what it says of itself outside of its window.
class Communicator {
public:
    static constexpr const char* GAME_NAME = "Orbrush";
    /// This game's own page in the store that it was made for.
    static std::string STORE_PAGE();

    /// For a player who stays away, in a new order each time.
    static std::vector<std::string> GetMissYouNotificationText();
    /// The first three of them, which also fit beside a picture.
    static std::vector<std::string> GetMissYouNotificationSmallText();

    struct AndroidNotificationIcons {
        /// Wide pictures of resources/art/notifications/banners; who stands here twice is picked more often.
        static constexpr const char* BIG_BANNER_FOR_BIG_NOTIFICATION[] = {
            "bignotification1", "bignotification2", "bignotification3",
            "bignotification1", "bignotification2", "bignotification4",
            "bignotification5", "bignotification6", "bignotification7"};
    };
};

} // namespace orbrush
