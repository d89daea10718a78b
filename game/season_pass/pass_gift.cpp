#include "game/season_pass/pass_gift.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<PassGift> PASS_GIFT("PassGift");

void PassGift::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, PassGift, icon, count);
}

void PassGift::Show(const GiftReward& gift) {
    icon->sprite = GiftManager::GetGiftIcon(gift.type);
    count->Set(std::to_string(gift.quantity) + "x");
}

} // namespace orbrush
