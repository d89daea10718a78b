#include "game/season_pass/tiers/pass_tier_row.h"

#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "game/season_pass/pass_manager.h"
#include "game/season_pass/tiers/pass_reward_item.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<PassTierRow> PASS_TIER_ROW("PassTierRow");

void PassTierRow::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, PassTierRow, FreeRewards, PaidRewards, tierCount, welcome, blueArrow, passed,
                     tierReadyTimerPanel, tierReadyTimer, blackShadow, lockGO, tickGO);
}

void PassTierRow::SetData(int tier) {
    const PlayerPassProgress& progress = PassManager::Instance()->Progress();
    const bool isDone = progress.IsCollected(tier, false) && progress.IsCollected(tier, true);
    const bool isAhead = tier > progress.CurrentTier;
    FreeRewards->SetData(tier);
    PaidRewards->SetData(tier);
    tierCount->Set(std::to_string(tier));
    tierCount->GetObject().SetActive(!isDone && tier > 0);
    welcome->SetActive(!isDone && tier == 0);
    tickGO->SetActive(isDone);
    lockGO->SetActive(isAhead);
    blackShadow->SetActive(isAhead);
    passed->SetActive(!isAhead);
    blueArrow->SetActive(tier == progress.CurrentTier);
    tierReadyTimerPanel->SetActive(false);
    if (tier == progress.CurrentTier)
        ShowTierReadyTimer();
}

void PassTierRow::ShowTierReadyTimer() {
    const PassManager& pass = *PassManager::Instance();
    const bool isReady = pass.IsCurrentTierReady();
    if (isReady && tierReadyTimerPanel->IsActive())
        return SetData(pass.Progress().CurrentTier); // its day has come
    tierReadyTimerPanel->SetActive(!isReady);
    if (!isReady)
        ShowTimeLeft(tierReadyTimer, pass.GetTimeRemainingForTierUnlock());
}

void PassTierRow::MoveArrow() {
    constexpr float SECONDS = 1;
    blueArrow->SetAnchoredPosition({0, HEIGHT});
    Tween(blueArrow).MoveAnchored({0, 0}, SECONDS).SetEase(Ease::OutBack).SetRealTime();
}

} // namespace orbrush
