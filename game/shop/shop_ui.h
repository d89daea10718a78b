#pragma once

#include "game/ui/popup/popup_canvas.h"

namespace orbrush {

class PlaneTweener;
class ScrollView;
class SpecialPackUI_Store;

/// The shop: a page of the map, or a screen over a level. The PopupCanvas makes and shows it.
class ShopUI final : public StorePanel {
public:
    Ref<PlaneTweener> myTweener;
    Ref<ScrollView> scrollrect;
    Ref<Object> closeButton;
    Ref<Object> roomForTabs; // at the list's end
    Ref<Object> coinDestination;
    Ref<SpecialPackUI_Store> specialPack;
    Ref<Object> themePackPArent; // of the season's offer
    Ref<Object> vipPackParent;
    Ref<Object> christmasLook; // snow, where it is to lie
    Ref<ZibButtonInteractable> showMore;
    Ref<Object> saleCountdown; // above the coins

    void Show(const std::string& source, ZibPivot pivot) override;
    void Close() override { GetObject().Destroy(); }
    /// Back to where the player was.
    void Leave();
    Ref<Object> GetCoinTransform() const { return coinDestination; }

    /// By which the makers know purchases of the open shop: "Shop.mapButton".
    static std::string Source();

    void OnCreated() override;
    static void Describe(Members& members);

private:
    void ShowThemePack();
    void ShowVIPPack();
    void OnProductAwarded(const std::string& productId);
    void ShowWhatIsOnSale();

    std::string ShopSource;
    Ref<Object> themePackStore, vipStore;
};

} // namespace orbrush
