#include "game/ads/rewards/win_menu_addons.h"

#include "engine/draw/image.h"
#include "engine/store/obscured_store.h"
#include "game/core/random.h"
#include "game/core/time/event_manager.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/video_gift.h"
#include "game/economy/reason_label.h"
#include "game/ui/popup/no_video.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<WinMenuAddons> WIN_MENU_ADDONS("WinMenuAddons");

void WinMenuAddons::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    ORBRUSH_REQUIRED(m, WinMenuAddons, CoinCount, BoostPart, BoostIcon);
}

bool WinMenuAddons::IsSpecialDealAvailable() {
    return ZibEventManager::Instance()->IsReady(PP_KEY_DEAL_EVENT, true);
}

void WinMenuAddons::OnStarted() {
    constexpr ReasonLabel REASON = ReasonLabel::Winpopup_SpecialDeal;
    SpecialSale = {GiftReward(GiftType::GEMS, ZibRandom::pickRandom(2, 3, 3, 4, 5), REASON)};
    CoinCount->Set("+" + std::to_string(SpecialSale[0].quantity)); // "x3" would promise thrice what was won
    const bool hasBooster = App().obscuredStore->GetInt(PP_KEY_DEAL_DECLINE_TIMES) > 1;
    BoostPart->SetActive(hasBooster);
    if (hasBooster) {
        SpecialSale.emplace_back(ZibRandom::pickRandom(GiftType::BOMB, GiftType::COLORFUL), 1, REASON);
        BoostIcon->sprite = GiftManager::GetGiftIcon(SpecialSale[1].type);
    }
    SetDealStatus(false); // until it is taken: the player may leave in many ways
}

void WinMenuAddons::SetDealStatus(bool isTaken) {
    constexpr float TAKEN_HOURS = 24, DECLINED_HOURS = 2;
    PreferenceStore& saves = *App().obscuredStore;
    saves.Together([&] {
        saves.SetInt(PP_KEY_DEAL_DECLINE_TIMES, isTaken ? 0 : saves.GetInt(PP_KEY_DEAL_DECLINE_TIMES) + 1);
        ZibEventManager::Instance()->ForceRegisterEvent(PP_KEY_DEAL_EVENT,
                                                        3600 * (isTaken ? TAKEN_HOURS : DECLINED_HOURS));
    });
}

void WinMenuAddons::OnClick() {
    ZibButtonInteractable::OnClick();
    if (!AdvManager::HasRewardedVideo())
        return NoVideo::Tell();
    SetInteractable(false);
    const auto close = [self = Ref<WinMenuAddons>(this)] {
        if (self)
            self->GetObject().GetAbove<TweenMe>()->CloseDisable();
    };
    const auto taken = [gifts = SpecialSale] {
        SetDealStatus(true);
        return gifts;
    };
    VideoGift::WatchForPack(
        {"Win_SpecialDeal"}, taken, [close](const VideoGift::Gifts&) { close(); }, close);
}

} // namespace orbrush
