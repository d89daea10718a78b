#pragma once

#include "game/core/extensions.h"
#include "game/ui/input/button.h"

#include <functional>

namespace orbrush {

class PlaneTweener;
class ZibText;

/// Asks whether something shall be bought with coins: `shop/BuyWithGems`. Whoever makes one fills in its
/// texts and hears one answer; after a yes they close it:
///
///     dialog->Result = [=](bool isPaid) { if (isPaid) GiveTheThing(); };
///     dialog->Show(30);
class BuyDialogUsingGems final : public Component {
public:
    std::function<void(bool isPaid)> Result = [](bool) {}; // what it stores is stored with the payment
    Ref<ZibText> banner, heading, description, cost;
    int costValue = 0;
    Ref<PlaneTweener> tweener;

    void Show(int price);
    /// Who hasn't got enough coins is led to the shop, and can come back.
    void Purchased();
    void Closed();

    static void Describe(Members& members);

private:
    bool isPaid = false;
};

/// Does what its template says, and nothing else.
class BuyDiamondButton final : public ZibButtonInteractable {};

/// Asks for the shop of lives, which this game hasn't got: PopupCanvas says so.
class BuyLifeButton final : public ZibButtonInteractable {
public:
    ZibPivot pivot = ZibPivot::None;

    void OnClick() override;
    static void Describe(Members& members);
};

} // namespace orbrush
