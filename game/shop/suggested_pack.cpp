#include "game/shop/suggested_pack.h"

#include "engine/object/component_type.h"
#include "game/economy/buy_dialog.h"
#include "game/shop/in_app_item.h"

#include <algorithm>

namespace orbrush {

static const ComponentName<SetItemPosition> SET_ITEM_POSITION("SetItemPosition");

void SetItemPosition::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, SetItemPosition, packs, frame);
}

void SetItemPosition::OnStarted() {
    const std::string wanted = BuyDialog::Instance()->GetProbableGoldSku();
    const auto pack =
        std::ranges::find_if(packs, [&](const Ref<InAppItem>& each) { return each->productId == wanted; });
    frame->SetActive(pack != packs.end());
    if (pack != packs.end())
        frame->SetParent(&*(*pack)->GetObject().FindBelow("Frame"), false); // below its badge
}

} // namespace orbrush
