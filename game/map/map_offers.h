#pragma once

#include "game/core/singleton.h"

#include <functional>

namespace orbrush {

/// One offer may greet the player on the map, now and then. What can be offered comes from the shop, the
/// advertisements and so on; here stands how often, and what goes first.
class MapOffers {
public:
    static constexpr float FIRST_POPUP_DELAY = 10; // seconds that the game was played
    static constexpr float MIN_POPUP_GAP = 60;     // between two offers of any kind
    static constexpr float MIN_SALE_OR_IAP_POPUP_GAP = 600;
    static constexpr float FB_CONNECT_HOURS = 96;
    static constexpr const char* anyPopupKey = "AnyPopup";
    static constexpr const char* salePopupKey = "SalePopup";
    static constexpr const char* crossPromoKey = "CrossPromoPopup";
    static constexpr const char* iapPopupKey = "IapPopup";
    static constexpr const char* FB_CONNECT_EVENT = "FbConnectPopupKeyEvent";

    struct Offer {
        std::function<bool()> isAvailable; // empty: there is no such thing
        std::function<void()> show;
        bool Exists() const { return isAvailable && isAvailable(); }
    };
    Offer sale, crossPromotion, socialSignIn, advertisement, product;
    Offer beforeAdvertisement;            // takes its place, and may show it later
    std::function<float()> premiumFactor; // from 0, who never paid, to 1

    bool areWelcome = true; // not in scripts that are about something else: they come by chance

    /// Whether now is a time for one at all.
    bool IsTime() const;
    /// Shows one, or none. Over a card that the player has opened only an advertisement may come.
    void Show(bool advertisementShown, bool isCardOpen);

private:
    bool ShowPersonal(float factor, float saleWeight);
    static bool CheckDeltaTime(const char* key, float seconds);
    static void SetTime(const char* key);
};

} // namespace orbrush
