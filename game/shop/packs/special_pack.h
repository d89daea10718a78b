#pragma once

#include "game/ui/input/button.h"

#include <string>

namespace orbrush {

class Image;
class PackThemeUIController;
class ZibText;

/// The pack of boosters at the top of the shop.
class SpecialPackUI_Store final : public ZibButtonInteractable {
public:
    Ref<ZibText> title, price;
    Ref<Image> IconImg;
    Ref<Object> bg1, bg2;         // for who is new, and for the others
    Ref<ZibText> bombs, rainbows; // how many it holds
    Ref<PackThemeUIController> offer;

    /// Shows the one that this player may want, if any.
    void Initialize();
    void OnClick() override;

    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void OnAwarded(const std::string& productId);

    std::string productToShow; // once chosen, it stays
};

} // namespace orbrush
