#include "game/shop/videos/store_ad_item.h"

#include "game/core/time/event_manager.h"
#include "game/economy/reason_label.h"
#include "game/services/config/fire_config.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<StoreAdItem> STORE_AD_ITEM("StoreAdItem");

void StoreAdItem::Describe(Members& m) {
    VideoPackItem::Describe(m);
    ORBRUSH_REQUIRED(m, StoreAdItem, textCoinReward, goPackAvailableObject, packAvailableTimerText);
}

void StoreAdItem::OnEnabled() {
    VideoPackItem::OnEnabled();
    textCoinReward->Set("x" + std::to_string(GetCoinsToGive()));
}

void StoreAdItem::ZibUpdate() {
    const Ref<ZibEventManager> timers = ZibEventManager::Instance();
    const bool isResting = !timers->IsReady(STORE_PACK_COOL_DOWN, true);
    ShowTime(goPackAvailableObject, packAvailableTimerText,
             isResting ? timers->GetTimeRemaining(STORE_PACK_COOL_DOWN) : TimeSpan());
    if (!isResting)
        return VideoPackItem::ZibUpdate();
    goTimerObject->SetActive(false);
    SetLocked(true);
}

/// As much as the makers let a continue cost at present.
int StoreAdItem::GetCoinsToGive() {
    constexpr float COINS = 80;
    return int(ZibFireConfig::CONTINUE_PRICE_MULTI * COINS);
}

/// The next one comes a day later.
VideoGift::Gifts StoreAdItem::TakePack() {
    constexpr float REST_HOURS = 24;
    constexpr ReasonLabel REASON = ReasonLabel::Ad_IapPack;
    ZibEventManager::Instance()->ResetRegisterEventHours(STORE_PACK_COOL_DOWN, REST_HOURS);
    return {GiftReward(GiftType::BOMB, 1, REASON), GiftReward(GiftType::COLORFUL, 1, REASON),
            GiftReward(GiftType::GEMS, GetCoinsToGive(), REASON)};
}

} // namespace orbrush
