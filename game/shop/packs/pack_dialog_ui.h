#pragma once

#include "game/ui/popup/pack_dialog.h"

#include <vector>

namespace orbrush {

class CountdownTimer;
class PackSaleFooter;
class PackThemeItem;
class PackThemeUIController;
class ZibButtonInteractable;
class ZibDialogButton;
class ZibText;

/// Offers a pack of boosters in its own dress. The first time, its cross comes a moment later.
class PackDialogUI final : public ZibPackDialogUI {
public:
    static constexpr int Counter = 3; // seconds until the cross can be used

    Ref<ZibButtonInteractable> closeBtn;
    Ref<Object> CloseIcon;
    Ref<CountdownTimer> cancelButtonTimer;
    Ref<ZibText> bombCount, rainbowCount, oldPriceText, title;
    Ref<ZibDialogButton> buyButton;
    std::vector<Ref<PackThemeItem>> themedItems;
    std::vector<Ref<PackThemeUIController>> themeUIController;
    Ref<Object> RemoveAdsBanner; // while it is no bargain
    Ref<PackSaleFooter> saleFooter;

    void InitializeBoost(const Content& content) override;
    void ClosePressed();
    void SetTheme(SeasonalPackManager::PackType theme);
    static void Describe(Members& members);

private:
    void ShowOldPrice(const std::string& price);
    void LockCloseButton(bool locked);

    SeasonalPackManager::PackType CurrentPackTheme = SeasonalPackManager::NONE;
};

} // namespace orbrush
