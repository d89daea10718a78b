#include "game/wheels/map_wheel.h"

#include "engine/draw/image.h"
#include "engine/draw/text.h"
#include "engine/motion/animator/animator.h"
#include "game/economy/wheel_face.h"
#include "game/ui/popup/plane_tweener.h"

namespace orbrush {

void MapWheel::Describe(Members& m) {
    WheelScreen::Describe(m);
    m.Add("jackpotReward", &MapWheel::jackpotReward);
    ORBRUSH_REQUIRED(m, MapWheel, jackpotRewardParent, animator);
}

void MapWheel::Show() {
    spinUITween->Show();
}

void MapWheel::ShowTable(WheelKind kind) {
    table = WheelTable::Of(kind);
    face->Show(table.RewardList);
    for (size_t i = 0; i < jackpotRewardParent->ChildCount(); ++i)
        jackpotRewardParent->Child(i).Destroy();
    for (const GiftReward& gift : table.jackPotRewardList) {
        const Ref<Object> row = jackpotReward.Copy(&*jackpotRewardParent);
        row->FindBelow("Picture")->Get<Image>()->sprite = ZibGiftExtensions::GiftIcon(gift.type);
        row->FindBelow("Count")->Get<Text>()->SetText(gift.GetRewardText());
    }
}

void MapWheel::Leave() {
    spinUITween->Close([self = Ref<MapWheel>(this)] {
        if (!self)
            return;
        if (self->onClose)
            self->onClose();
        self->GetObject().Destroy();
    });
}

} // namespace orbrush
