#pragma once

#include "game/core/updater.h"
#include "game/map/room/cancel_auto_play_button.h"
#include "game/shop/sales/daily_sale.h"

#include <optional>
#include <string>

namespace orbrush {

class MapButtonState;
class PrefabSpawner;

/// Offers one product on the map: a pack, or many coins.
class IAPProductAdButton final : public CancelAutoPlayButton {
public:
    static constexpr const char* TEMPLATE = "shop/ProductButton";

    std::string productToShow; // drawn when it is empty
    Ref<MapButtonState> state;
    Ref<PrefabSpawner> spawner; // of an effect for another product than last time

    IAPProductAdButton() { time = 3; }
    static bool IsUnlocked();
    void OnClick() override;

    void OnStarted() override;
    static void Describe(Members& members);

private:
    void Set();
    void ShowNews();
    void CountDown();
};

/// Tells of the sale that runs, with its percentage and the time that is left. Three visits in four: the map
/// isn't a shop window.
class SaleAdButton final : public CancelAutoPlayButton, public IUpdate {
public:
    static constexpr const char* TEMPLATE = "shop/SaleButton";
    static constexpr float SALE_WEIGHTAGE = 75; // percent

    Ref<MapButtonState> state;

    static bool IsUnlocked();
    void OnClick() override;
    void ZibUpdateTick() override { Set(); }

    void OnStarted() override;
    void OnDestroyed() override;
    static void Describe(Members& members);

private:
    void Set();

    std::optional<DailySale::SaleInfo> topSale;
    std::optional<int> updaterIndex;
};

/// Both, and what the shop offers in a pop-up when the map opens.
struct MapOffersOfShop {
    static void Join();
};

} // namespace orbrush
