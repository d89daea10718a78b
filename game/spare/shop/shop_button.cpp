#include "game/spare/shop/shop_button.h"

#include "engine/object/component_type.h"
#include "game/ui/popup/popup_canvas.h"

namespace orbrush {
namespace {
const ComponentName<ShopButton> SHOP_BUTTON("ShopButton");
} // namespace

void ShopButton::OnClick() {
    ZibButtonInteractable::OnClick();
    PopupCanvas::Instance()->ShowStoreUI("");
}

} // namespace orbrush
