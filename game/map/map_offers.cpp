#include "game/map/map_offers.h"

#include "game/core/random.h"
#include "game/core/store/in_memory_map.h"
#include "game/core/time/event_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/services/reports/local_analytics.h"

namespace orbrush {

using Chance = ZibRandom;

/// Lives for the run only, by the device's clock. What was never shown was shown at the beginning of time.
bool MapOffers::CheckDeltaTime(const char* key, float seconds) {
    const DateTime last = InMemoryMap::Instance()->Get<DateTime>(key);
    return (App().DeviceTime() - last).TotalSeconds() > seconds;
}

void MapOffers::SetTime(const char* key) {
    InMemoryMap::Instance()->Set(key, App().DeviceTime());
}

bool MapOffers::IsTime() const {
    return areWelcome && UnlockManager::MaxLevelUnlocked() >= UnlockManager::ShowAdMapPopup &&
           LocalAnalytics::Instance()->GetSessionPlayTimeInSeconds() > FIRST_POPUP_DELAY &&
           CheckDeltaTime(anyPopupKey, MIN_POPUP_GAP);
}

void MapOffers::Show(bool advertisementShown, bool isCardOpen) {
    const float factor = premiumFactor ? premiumFactor() : 0;
    const float saleWeight = Clamp(100 * factor, 10, 90);
    if (!isCardOpen && ShowPersonal(factor, saleWeight))
        return SetTime(anyPopupKey);

    if (!advertisementShown && advertisement.isAvailable &&
        UnlockManager::MaxLevelUnlocked() >= UnlockManager::MIN_LEVEL_FOR_AD() &&
        Chance::getRandomWeightageBool((1 - factor) * 90)) {
        if (advertisement.isAvailable())
            (!isCardOpen && beforeAdvertisement.Exists() ? beforeAdvertisement : advertisement).show();
        SetTime(anyPopupKey); // also after a try that came too soon
    } else if (!isCardOpen && product.Exists() &&
               UnlockManager::MaxLevelUnlocked() >= UnlockManager::IN_APP_PRODUCT_UNLOCK_LEVEL &&
               Chance::getRandomWeightageBool(60 * saleWeight) &&
               CheckDeltaTime(iapPopupKey, MIN_SALE_OR_IAP_POPUP_GAP)) {
        SetTime(iapPopupKey);
        product.show();
        SetTime(anyPopupKey);
    } else {
        ZibLog::Warn("No popup to show");
    }
}

/// A sale, another game or a sign-in.
bool MapOffers::ShowPersonal(float factor, float saleWeight) {
    if (sale.Exists() && Chance::getRandomWeightageBool(saleWeight) &&
        CheckDeltaTime(salePopupKey, MIN_SALE_OR_IAP_POPUP_GAP)) {
        SetTime(salePopupKey);
        sale.show();
        return true;
    }
    if (crossPromotion.isAvailable &&
        UnlockManager::MaxLevelUnlocked() >= UnlockManager::CrossPromoteLevelMap &&
        Chance::getRandomWeightageBool(Clamp(100 * factor, 20, 60)) &&
        CheckDeltaTime(crossPromoKey, 240 * factor) && crossPromotion.isAvailable()) {
        SetTime(crossPromoKey);
        crossPromotion.show();
        return true;
    }
    if (socialSignIn.Exists() &&
        UnlockManager::MaxLevelUnlocked() >= UnlockManager::MIN_FB_CONNECT_POPUP_LEVEL &&
        ZibEventManager::Instance()->IsReady(FB_CONNECT_EVENT, true)) {
        ZibEventManager::Instance()->ResetRegisterEventHours(FB_CONNECT_EVENT, FB_CONNECT_HOURS);
        socialSignIn.show();
        return true;
    }
    return false;
}

} // namespace orbrush
