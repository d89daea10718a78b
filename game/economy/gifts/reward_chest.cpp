#include "game/economy/gifts/reward_chest.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/motion/particles/particles.h"
#include "engine/object/component_type.h"
#include "game/core/asset_bundle_manager.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<RewardChest> REWARD_CHEST("RewardChest");
const ComponentName<RewardChestGift> GIFT("RewardChestGift");
} // namespace

void RewardChest::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, RewardChest, chest, blast, gift, giftRow);
}

void RewardChestGift::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, RewardChestGift, icon, count);
}

Ref<RewardChest> RewardChest::Open(Object& parent, const std::string& shut, const std::string& open,
                                   const std::vector<GiftReward>& gifts) {
    const Ref<RewardChest> made = App().templates.Make("rewards/RewardChest", &parent)->Get<RewardChest>();
    made->GetObject().SetAsLastSibling();
    made->chest->sprite = App().pictures->Find(shut);
    made->StartRoutine(made->Show(open, gifts));
    return made;
}

Routine RewardChest::Show(std::string open, std::vector<GiftReward> gifts) {
    constexpr float BREATH = 1.3f, LOOK = 1.1f;
    co_await Seconds(BREATH);
    chest->sprite = App().pictures->Find(open);
    blast->Play();
    BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->sfxUI.open, 1);
    SetupUI(gifts);
    co_await Seconds(LOOK);
    const Vec3 from = giftRow->Position();
    giftRow->SetActive(false);
    GiftManager::Instance()->GivePending(gifts, from, [me = Ref<RewardChest>(this)] {
        if (me)
            me->GetObject().Destroy();
    });
}

void RewardChest::SetupUI(const std::vector<GiftReward>& gifts) {
    for (const GiftReward& each : gifts) {
        const Ref<RewardChestGift> shown = gift->Copy(&*giftRow)->Get<RewardChestGift>();
        shown->icon->sprite = GiftManager::GetGiftIcon(each.type);
        shown->count->Set("x" + std::to_string(each.quantity));
        shown->GetObject().SetActive(true);
    }
}

} // namespace orbrush
