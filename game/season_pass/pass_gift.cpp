#include "game/season_pass/pass_gift.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<PassGift> PASS_GIFT("PassGift");

void PassGift::Describe(Members& m) {
    Component::Describe(m);
    m.Add("icon", &PassGift::icon).Required();
    m.Add("count", &PassGift::count).Required();
}

void PassGift::Show(const GiftReward& gift) {
    icon->sprite = GiftManager::GetGiftIcon(gift.type);
    count->Set(std::to_string(gift.quantity) + "x");
}

} // namespace orbrush
