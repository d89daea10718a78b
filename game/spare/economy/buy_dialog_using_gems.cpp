#include "game/spare/economy/buy_dialog_using_gems.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<BuyDialogUsingGems> BUY_DIALOG_USING_GEMS("BuyDialogUsingGems");
const ComponentName<BuyDiamondButton> BUY_DIAMOND_BUTTON("BuyDiamondButton");
const ComponentName<BuyLifeButton> BUY_LIFE_BUTTON("BuyLifeButton");
} // namespace

void BuyDialogUsingGems::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, BuyDialogUsingGems, banner, heading, description, cost);
    m.Add("costValue", &BuyDialogUsingGems::costValue);
    m.Add("tweener", &BuyDialogUsingGems::tweener).Required();
    m.Operation("Purchased", &BuyDialogUsingGems::Purchased);
    m.Operation("Closed", &BuyDialogUsingGems::Closed);
}

void BuyDialogUsingGems::Show(int price) {
    costValue = price;
    isPaid = false;
    cost->Set(std::to_string(price));
    tweener->Show();
}

void BuyDialogUsingGems::Purchased() {
    if (isPaid)
        return; // a second tap on the same button
    ItemManager::Instance()->Buy(costValue, ReasonLabel::Purchased, false, [this] {
        isPaid = true;
        Result(true);
    });
    if (!isPaid)
        PopupCanvas::Instance()->Show(PopupType::DIAMOND_SHOP, "");
}

void BuyDialogUsingGems::Closed() {
    if (!isPaid)
        Result(false);
    tweener->CloseDestroy();
}

void BuyLifeButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("pivot", &BuyLifeButton::pivot);
}

void BuyLifeButton::OnClick() {
    ZibButtonInteractable::OnClick();
    if (PopupCanvas::HasInstance())
        PopupCanvas::Instance()->Show(PopupType::LIFE_SHOP, "", pivot);
}

} // namespace orbrush
