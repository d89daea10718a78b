#include "game/piggy_bank/gold_piggy_bank_double_up.h"

#include "engine/draw/text.h"
#include "game/core/random.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/video_gift.h"
#include "game/economy/reason_label.h"
#include "game/map/map_pop_ups.h"
#include "game/map/show_ad_popup.h"
#include "game/piggy_bank/gold_piggy_bank_manager.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/no_video.h"
#include "game/ui/popup/plane_tweener.h"

namespace orbrush {
namespace {
constexpr const char* PIGGY_BANK_DOUBLE_UP = "Piggy_Bank_Double_Up";

const ComponentName<GoldPiggyBankDoubleUp> DOUBLE_UP("GoldPiggyBankDoubleUp");

constexpr float SWING = 0.5f, STOPPING = 2;         // seconds
constexpr float SWINGS_TO = 300, OUTER_FIELD = 230; // on the bar, from its middle
constexpr float OUTER_FACTOR = 1.5f;

} // namespace

void GoldPiggyBankDoubleUp::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, GoldPiggyBankDoubleUp, planeTweener, movingIndicator, claimButton, notNowButton,
                     closeButton);
    m.Operation("Claim", &GoldPiggyBankDoubleUp::Claim);
    m.Operation("NotNow", &GoldPiggyBankDoubleUp::NotNow);
    m.Operation("Close", &GoldPiggyBankDoubleUp::Close);
}

void GoldPiggyBankDoubleUp::Offer() {
    const int coins = GoldPiggyBankManager::Instance()->TakeLastRewardedCoins();
    if (coins > 0 && ShowAdPopup::HasInstance() && AdvManager::HasRewardedVideo())
        MapPopUps::Show(ObjectTemplate("piggy_bank/DoubleUp"))->Get<GoldPiggyBankDoubleUp>()->Show(coins);
}

void GoldPiggyBankDoubleUp::Show(int coins) {
    lastRewardedCoins = coins;
    Swing();
}

void GoldPiggyBankDoubleUp::Swing() {
    movingIndicator->SetAnchoredPosition({-SWINGS_TO, movingIndicator->AnchoredPosition().y});
    tween = Tween(movingIndicator).MoveAnchored(Axis::X, SWINGS_TO, SWING).SetPingPong().SetRealTime();
}

void GoldPiggyBankDoubleUp::SetInteractable(bool on) {
    for (const Ref<ZibButtonInteractable>& each : {claimButton, notNowButton, closeButton})
        each->SetInteractable(on);
}

void GoldPiggyBankDoubleUp::Claim() {
    if (!AdvManager::HasRewardedVideo())
        return NoVideo::Tell();
    SetInteractable(false);
    tween.Cancel();
    const GiftReward more(GiftType::GEMS, int(OUTER_FACTOR * float(lastRewardedCoins)),
                          ReasonLabel::PiggyBankDoubleUp);
    const Ref<GoldPiggyBankDoubleUp> self(this);
    const auto watched = [self](const GiftReward& won) {
        if (!self)
            return; // it comes with the next visit
        const float stop = ZibRandom::getRandomBool() ? OUTER_FIELD : -OUTER_FIELD;
        Tween(self->movingIndicator)
            .MoveAnchored(Axis::X, stop, STOPPING)
            .SetEase(Ease::OutCubic)
            .SetRealTime();
        Tween(self)
            .After(STOPPING,
                   [self, won] {
                       GiftManager::Instance()->GivePending(won);
                       self->Close();
                   })
            .SetRealTime();
    };
    const auto missed = [self] {
        if (!self)
            return;
        self->SetInteractable(true);
        self->Swing();
        AdvManager::HasRewardedVideo(); // has the next one loaded
    };
    VideoGift::Watch({PIGGY_BANK_DOUBLE_UP}, more, watched, missed);
}

void GoldPiggyBankDoubleUp::Close() {
    planeTweener->CloseDestroy();
}

} // namespace orbrush
