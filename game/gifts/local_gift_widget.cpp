#include "game/gifts/local_gift_widget.h"

#include "engine/store/obscured_store.h"
#include "game/core/extensions.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/gifts/play_gift_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/gifts/free_gift_ui.h"
#include "game/map/map_pop_ups.h"

#include <algorithm>

namespace orbrush {
namespace {
constexpr int LOCAL_GIFT_UNLOCK_LEVEL = 9;
} // namespace

bool LocalGiftWidget::IsUnlocked() {
    return UnlockManager::MaxLevelUnlocked() >= LOCAL_GIFT_UNLOCK_LEVEL;
}

void LocalGiftWidget::AwardGift(float time) {
    constexpr float PRESSED = 0.1f; // seconds, so that the button is seen to go down
    rewards = GetLocalGifts(BOXES);
    CancelDelays();
    Delay(PRESSED, [this, time] {
        MapPopUps::Show(ObjectTemplate("gifts/FreeGiftUI"))->Get<FreeGiftUI>()->Show(time, this);
    });
}

std::vector<GiftReward> LocalGiftWidget::GetLocalGifts(size_t count) const {
    constexpr int DRAWS = 5; // the last one stands, even when there is one like it
    std::vector<GiftReward> gifts;
    while (gifts.size() < count) {
        GiftReward gift = NewLocalGift();
        const auto isThere = [&] {
            return std::ranges::any_of(gifts, [&](const GiftReward& each) { return each.IsSameValue(gift); });
        };
        for (int draw = 1; draw < DRAWS && isThere(); ++draw)
            gift = NewLocalGift();
        gifts.push_back(std::move(gift));
    }
    ZibExtensions::Shuffle(gifts);
    return gifts;
}

GiftReward LocalGiftWidget::NewLocalGift() const {
    GiftReward gift = GiftManager::Instance()->GetRandomGift(false, true, false);
    gift.quantity = GetMyQuantity(gift.type);
    gift.reason = ReasonLabel::LocalGift;
    return gift;
}

GiftReward LocalGiftWidget::GiveSelectedGift(size_t selected) {
    std::vector<GiftReward> given = {rewards.at(selected)};
    App().obscuredStore->Together([&] {
        PendingGifts::Keep(given);
        PlayGiftManager::Instance()->Reset();
    });
    isGiftReady = false;
    return given.front();
}

} // namespace orbrush
