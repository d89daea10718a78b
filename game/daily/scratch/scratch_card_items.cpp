/*
 * Shows what lies on the scratch card and, once it is revealed, brings the winning items to the
 * middle. SetGifts fills the items; HighlightRewards then lets each one compare its own gift with
 * the winning type and move by itself. The win view is separate and shows the total.
 */
#include "game/daily/scratch/scratch_card_items.h"

#include "engine/draw/image.h"
#include "game/daily/large_gift_icon.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<ScratchCardItem> ITEM("ScratchCardItem");
const ComponentName<ScratchCardItemsHandler> ITEMS_HANDLER("ScratchCardItemsHandler");
const ComponentName<ScratchCardWinView> WIN_VIEW("ScratchCardWinView");
} // namespace

void ScratchCardItem::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ScratchCardItem, imageReward, imageBg, textCounter);
    ORBRUSH_MEMBERS(m, ScratchCardItem, normalMaterial, highlightMaterial);
    m.Add("rewardParent", &ScratchCardItem::rewardParent).Required();
}

void ScratchCardItem::Wear(const MaterialRef<Material>& material) {
    imageBg->material = imageReward->material = material;
}

void ScratchCardItem::Set(const GiftReward& newGift) {
    gift = newGift;
    textCounter->Set("x" + std::to_string(gift.quantity));
    imageReward->sprite = LargeGiftIcon(gift.type);
    // Takes off the highlight that an earlier win may have left.
    Wear(normalMaterial);
}

void ScratchCardItem::HighLightItem(GiftType type, Vec3 middle) {
    // The type alone decides, so several items can win together whatever their quantities.
    if (gift.type != type)
        return;
    Wear(highlightMaterial);
    StartRoutine(MoveRewardsToCenter(middle));
}

Routine ScratchCardItem::MoveRewardsToCenter(Vec3 middle) {
    co_await Seconds(1);
    GetObject().SetAsLastSibling();
    const Vec3 start = rewardParent->Position();
    // Taken after the wait, so that the movement starts from t = 0 and not a second in.
    const double begin = App().clock.gameTime;
    for (float t = 0; t < 1;) {
        co_await NextFrame();
        // Lasts one second of game time: at 0.5 s the item is halfway and at 1.5 times its size.
        // The cap at 1 makes a late frame end exactly on the middle at double size.
        t = std::min(1.0f, float(App().clock.gameTime - begin));
        rewardParent->SetPosition(start + (middle - start) * t);
        rewardParent->SetLocalScale(1 + t);
    }
}

void ScratchCardItemsHandler::Describe(Members& m) {
    Component::Describe(m);
    m.Add("scratchCardItems", &ScratchCardItemsHandler::scratchCardItems).Required();
}

void ScratchCardItemsHandler::SetGifts(const std::vector<GiftReward>& gifts) {
    // Stops at the shorter list; items without a gift keep what they had.
    for (size_t i = 0; i < std::min(gifts.size(), scratchCardItems.size()); ++i)
        scratchCardItems[i]->Set(gifts[i]);
}

void ScratchCardItemsHandler::HighlightRewards(GiftType type) {
    // The middle is the position of the handler's own object, so moving that in the template moves
    // the meeting point.
    for (const Ref<ScratchCardItem>& item : scratchCardItems)
        item->HighLightItem(type, GetObject().Position());
}

void ScratchCardWinView::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ScratchCardWinView, imageReward, textQunatity);
}

void ScratchCardWinView::Show(GiftType type, int quantity) {
    imageReward->sprite = LargeGiftIcon(type);
    textQunatity->Set("x" + std::to_string(quantity));
    // Switched on last, so the view never appears with an old picture or number.
    GetObject().SetActive(true);
}

} // namespace orbrush
