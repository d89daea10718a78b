#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

/// What the game is called, where it can be found, and what it says of itself outside of its window. The
/// addresses stand in resources/settings/Addresses.json.
class Communicator {
public:
    static constexpr const char* GAME_NAME = "Orbrush";
    static constexpr const char* PACKAGE = "org.orbrush.game"; // by which stores know it
    /// This game's own page in the store that it was made for.
    static std::string STORE_PAGE();
    static std::string GAME_LINK();   // short, without "https://": for people to read
    static std::string WEBSITE_URI(); // the game's page
    /// Of one of the pictures that go with a post; empty while the makers have no server for them.
    static std::string GetMyPromoPicPath();

    // --- One of several texts each time
    static std::string GetSharingText(); // ends with the link
    static std::string GetSharingTextWithoutLink();
    static std::string RateMeDialog();
    static std::string FbInviteDialog();

    /// For a player who stays away, in a new order each time.
    static std::vector<std::string> GetMissYouNotificationText();

    // --- The device has no program for an address.
    static void EmailClient_Browser_NotAvailable();
    static void PlayStore_Browser_NotAvailable();

    struct AndroidNotificationIcons {
        /// Wide pictures of resources/art/notifications/banners; who stands here twice is picked more often.
        static constexpr const char* BIG_BANNER_FOR_BIG_NOTIFICATION[] = {
            "bignotification1", "bignotification2", "bignotification3",
            "bignotification1", "bignotification2", "bignotification4",
            "bignotification5", "bignotification6", "bignotification7"};
    };
};

} // namespace orbrush
