/*
 * Runs one spin of a wheel on the screen, from the choice of the prize to its arrival. Arm fixes
 * the prize before the wheel turns, so the turning only shows what is already decided. At the
 * start, cost and prize go into the store; at the stop the face celebrates, and after a short
 * pause the same prize is handed out.
 */
#include "game/wheels/wheel_screen.h"

#include "engine/app/application.h"
#include "engine/store/obscured_store.h"
#include "game/core/log.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/wheel_face.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/widgets/lucky_wheel.h"

namespace orbrush {
namespace {
constexpr float LOOK = 0.9f; // seconds, at where the wheel stands
} // namespace

void WheelScreen::Describe(Members& m) {
    ZibUpdater::Describe(m);
    ORBRUSH_REQUIRED(m, WheelScreen, wheel, face, close, spinButton, spinUITween);
}

// This class only ever locks the close button. A derived screen has to pass false when the prize
// has arrived, or the button stays locked.
void WheelScreen::SetSpinning(bool on) {
    isWheelSpinning = on;
    close->SetInteractable(!on);
}

void WheelScreen::Arm(int segment, std::vector<GiftReward> prize) {
    won = std::move(prize);
    face->PutLightOut();
    wheel->Initialize(
        segment, [this] { SetSpinning(true); }, [this] { OnWheelStarted(); },
        [this](int stopped) { OnWheelFinished(stopped); });
}

void WheelScreen::OnWheelStarted() {
    spinButton->SetActive(false);
    App().obscuredStore->Together([this] {
        Spend();
        PendingGifts::Keep(won);
    });
}

void WheelScreen::OnWheelFinished(int segment) {
    for (const GiftReward& gift : won)
        ZibLog::Warn("OnWheelFinished.Reward: " + gift.ToString());
    face->Celebrate(segment);
    if (won.size() > 1)
        BaseManager::Instance()->PlayVictory();
    else
        BaseManager::Instance()->CreatePlayAudioObject(BaseManager::Instance()->sfxReward.fullLife);
    OnWheelStopped(segment);
    Delay(LOOK, [=, this] { HandOut(segment); });
}

void WheelScreen::HandOut(int segment) {
    // The screen may be gone when the gifts arrive, so the reference is tested before the call.
    const auto given = [self = Ref<WheelScreen>(this)] {
        if (self)
            self->OnGiftRewarded();
    };
    GiftManager::Instance()->GivePending(won, face->PlaceOf(segment), given);
}

} // namespace orbrush
