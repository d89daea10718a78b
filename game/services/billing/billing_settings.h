#pragma once

#include "game/core/library_setting.h"
#include "platform/store/app_store.h"

#include <string>
#include <vector>

namespace orbrush {

/// How the stores call a product.
struct InAppProduct {
    std::string name;                          // for the makers' reports
    std::string productId;                     // the game's own, see ProductIds
    std::string androidSKU, iOSSKU, amazonSKU; // the stores'
    std::vector<std::string> childSKUs;        // on Amazon: the terms of a subscription
    StoreProductType productType = StoreProductType::Consumable;
    bool isOpen = true;

    const std::string& GetSku() const { return ZibLibSetting::IsAmazon() ? amazonSKU : androidSKU; }
    bool IsAmazonSubscription() const {
        return ZibLibSetting::IsAmazon() && productType == StoreProductType::Subscription;
    }
    bool IsKnownAs(const std::string& sku) const;
    static void Describe(Members& members);
};

/// The catalogue: resources/settings/ZibBillingSettings.json. Of two entries for one thing the first counts.
class ZibBillingSettings {
public:
    static constexpr const char* SettingsAssetName = "ZibBillingSettings";

    std::vector<InAppProduct> inAppProducts;

    /// Empty when there is no such file.
    static const ZibBillingSettings& Instance();

    const InAppProduct* GetProductById(const std::string& productId) const;
    const InAppProduct*
    GetProductBySKU(const std::string& sku) const; // logs when there is none, like the others
    std::string GetProductIdBySKU(const std::string& sku) const;
    std::string GetProductSKU(const std::string& productId) const;
    /// What the store is opened with.
    std::vector<AppStore::Product> GetAllProducts() const;

    static void Describe(Members& members);
};

class ZibBillingExtensions {
public:
    static std::string Sku(const std::string& productId) {
        return ZibBillingSettings::Instance().GetProductSKU(productId);
    }
};

} // namespace orbrush
