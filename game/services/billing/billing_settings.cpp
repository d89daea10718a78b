/*
 * Reads the catalogue of products from a JSON resource and translates between the game's own ids
 * and the stores' SKUs in both directions. BillingManager opens the store with the list from
 * GetAllProducts, turns an id into a SKU to buy, and turns the SKU of an answer back into an id.
 * Searches go through the list from the front, so its order matters.
 */
#include "game/services/billing/billing_settings.h"

#include "engine/app/application.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"

#include <algorithm>

namespace orbrush {
namespace {

// The file is read while this object is constructed. If that yields nothing, the catalogue is
// empty and every lookup fails in the usual way.
struct LoadedSettings {
    ZibBillingSettings settings =
        ZibJsonConvert::ReadResource<ZibBillingSettings>(
            "settings/" + std::string(ZibBillingSettings::SettingsAssetName) + ".json")
            .value_or(ZibBillingSettings());
};

} // namespace

void InAppProduct::Describe(Members& m) {
    m.Add("name", &InAppProduct::name);
    m.Add("productId", &InAppProduct::productId);
    m.Add("androidSKU", &InAppProduct::androidSKU);
    m.Add("iOSSKU", &InAppProduct::iOSSKU);
    m.Add("amazonSKU", &InAppProduct::amazonSKU);
    m.Add("childSKUs", &InAppProduct::childSKUs);
    m.Add("productType", &InAppProduct::productType);
    m.Add("isOpen", &InAppProduct::isOpen);
}

void ZibBillingSettings::Describe(Members& m) {
    m.Add("inAppProducts", &ZibBillingSettings::inAppProducts);
}

bool InAppProduct::IsKnownAs(const std::string& sku) const {
    // On Amazon a term leads back to its subscription, which is how an order for a term finds the
    // game's product. Elsewhere childSKUs is ignored.
    return GetSku() == sku ||
           (ZibLibSetting::IsAmazon() && std::ranges::find(childSKUs, sku) != childSKUs.end());
}

const ZibBillingSettings& ZibBillingSettings::Instance() {
    return App().Service<LoadedSettings>().settings;
}

const InAppProduct* ZibBillingSettings::GetProductById(const std::string& productId) const {
    const auto found = std::ranges::find(inAppProducts, productId, &InAppProduct::productId);
    // Points into the catalogue's own list, so it must not outlive a change to that list. Null
    // comes without a log entry, and callers report it themselves.
    return found == inAppProducts.end() ? nullptr : &*found;
}

const InAppProduct* ZibBillingSettings::GetProductBySKU(const std::string& sku) const {
    const auto found = std::ranges::find_if(
        inAppProducts, [&](const InAppProduct& product) { return product.IsKnownAs(sku); });
    if (found != inAppProducts.end())
        return &*found;
    ZibLog::Error("Product not found: " + sku);
    return nullptr;
}

std::string ZibBillingSettings::GetProductIdBySKU(const std::string& sku) const {
    if (const InAppProduct* product = GetProductBySKU(sku))
        return product->productId;
    ZibLog::Error("Product not found : " + sku);
    // PurchaseFinished takes the empty id as a sign that the order isn't for a product known here.
    return "";
}

std::string ZibBillingSettings::GetProductSKU(const std::string& productId) const {
    if (const InAppProduct* product = GetProductById(productId))
        return product->GetSku();
    ZibLog::Error("Product not found : " + productId);
    return "";
}

std::vector<AppStore::Product> ZibBillingSettings::GetAllProducts() const {
    std::vector<AppStore::Product> all;
    for (const InAppProduct& product : inAppProducts) {
        // On Amazon a subscription with two terms gives three entries: its own SKU and one for
        // each term.
        all.push_back({product.GetSku(), product.productType});
        if (product.IsAmazonSubscription())
            for (const std::string& term : product.childSKUs)
                all.push_back({term, StoreProductType::Subscription});
    }
    return all;
}

} // namespace orbrush
