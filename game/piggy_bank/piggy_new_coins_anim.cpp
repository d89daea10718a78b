#include "game/piggy_bank/piggy_new_coins_anim.h"

#include "engine/draw/canvas.h"
#include "game/piggy_bank/piggy_bank_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

#include <cmath>

namespace orbrush {
namespace {

const ComponentName<PiggyNewCoinsAnim> NEW_COINS("PiggyNewCoinsAnim");

constexpr float VISIBLE = 2.5f; // seconds

} // namespace

void PiggyNewCoinsAnim::Describe(Members& m) {
    ZibUpdater::Describe(m);
    ORBRUSH_REQUIRED(m, PiggyNewCoinsAnim, newCoins, timeLeftText, finalCoinsText, timerBg);
}

void PiggyNewCoinsAnim::Show() {
    animInProgress = true;
    OpenTowardsTheMiddle();
    GetObject().SetActive(true);
    newCoins->Set("+" + std::to_string(Bank().NetCoinsAdded));
    finalCoinsText->Set(Bank().IsPiggyFull() ? TextStrings::Get(rowIds::ID_FULL)
                                             : std::to_string(Bank().GetCollectedCoins()));
    Bank().ResetNetCoinsAdded();
    ZibUpdate();
    Delay(VISIBLE, [this] { Close(); });
}

/// The event's button stands on either side of the map.
void PiggyNewCoinsAnim::OpenTowardsTheMiddle() {
    Object& self = GetObject();
    const Vec2 button = self.GetParent()->Position().XY();
    const bool isOnTheRight = self.GetAbove<Canvas>()->GetObject().ToLocal(button).x > 0;
    const Vec2 place = self.AnchoredPosition();
    self.SetPivot({isOnTheRight ? 1.0f : 0.0f, 0.5f});
    self.SetAnchoredPosition({isOnTheRight ? -std::abs(place.x) : std::abs(place.x), place.y});
}

void PiggyNewCoinsAnim::Close() {
    GetObject().Get<TweenMe>()->CloseDisable();
    animInProgress = false;
}

void PiggyNewCoinsAnim::ZibUpdate() {
    timerBg->SetActive(Bank().IsPiggyLive());
    ShowTimeLeft(timeLeftText, Bank().GetTimeRemaining());
}

} // namespace orbrush
