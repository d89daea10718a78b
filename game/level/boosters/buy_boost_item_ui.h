#pragma once

#include "engine/draw/picture.h"
#include "game/core/kinds/boost_type.h"
#include "game/ui/input/button.h"

namespace orbrush {

class Image;
class Text;
class ZibText;

/// One pack of a booster, with its price in gems; the more there are in it, the less each of them costs.
/// Whoever shows the packs fills them with Set and sells what is pressed.
class BuyBoostItemUI final : public ZibButtonInteractable {
public:
    // --- Set in the scene
    int count = 1; // in the pack
    Ref<Image> icon;
    Ref<Text> counterText;
    Ref<ZibText> costText, redCostText; // red while the player has too few gems
    Ref<Object> infiniteImg;            // marks the free pack

    Signal<int, int> Pressed; // count and price, whether the player can pay or not

    void Set(const Picture& picture, int perItemCost, BoostType kind);
    int Price() const { return myPrice; }
    static int GetCost(int perItemCost, int count);
    /// The pack that comes with the level which opens the booster.
    bool IsFree(BoostType kind) const;

    void OnClick() override;
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void OnGemsChanged();
    int myPrice = 0;
};

} // namespace orbrush
