#pragma once

#include "engine/draw/picture.h"
#include "game/core/extensions.h"
#include "game/core/singleton.h"
#include "game/services/seasonal_pack_manager.h"

#include <string>

namespace orbrush {

class IZibDialog;

/// Offers a product by itself, outside the shop, and stands before every purchase for money.
class BuyDialog : public ZibSingleton<BuyDialog> {
public:
    using Id = const std::string&;

    /// Every button that buys asks first. True when the store can't be reached: the player has been told why.
    bool ShowEnableBilling(bool stopTime);
    /// True when the device is offline: the player has been told.
    bool ShowEnableInternet();

    /// Shows what is in it; a press on the price buys it. None when the store can't sell it. Without a title
    /// and a message it has the product's own.
    Ref<IZibDialog> BuyItem(Id productId, std::string title, std::string message, bool stopTime,
                            const std::string& source, ZibPivot pivot = ZibPivot::None);

    // --- What this player may want, drawn anew each time
    std::string GetProbableProductSku() const;      // a pack, or many coins
    std::string GetProbableProductSkuPacks() const; // a pack; empty while he can't use its boosters
    std::string GetProbableGoldSku() const;         // coins, by what he has spent

    // --- What offers say of a product
    static std::string GetItemTitle(Id productId);
    static std::string GetItemDescription(Id productId);
    static Picture GetItemIcon(Id productId);
    static SeasonalPackManager::PackType GetTheme(Id productId);
    static int GetBonusCoin(Id productId);
};

} // namespace orbrush
