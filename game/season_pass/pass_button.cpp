#include "game/season_pass/pass_button.h"

#include "game/core/extensions.h"
#include "game/map/room/map_button_state.h"
#include "game/season_pass/pass_manager.h"
#include "game/season_pass/pass_popups.h"
#include "game/services/reports/analytics.h"

namespace orbrush {

static const ComponentName<PassButton> PASS_BUTTON("PassButton");

void PassButton::OnStarted() {
    MapEventButton::OnStarted();
    PassManager::OnEventStart.Add(this, &PassButton::CheckButtonVisibility);
    PassManager::OnEventEnd.Add(this, &PassButton::CheckButtonVisibility);
    CheckButtonVisibility();
}

void PassButton::CheckButtonVisibility() {
    const PassManager& pass = *PassManager::Instance();
    if (!ShowWhile(pass.IsRunning() && !pass.Progress().IsEventEndNotified))
        return;
    state->ShowLabel(ZibExtensions::ToZibString(PassManager::GetTimeRemaining()));
    state->ShowMark(pass.IsRewardAvailable());
}

/// It leaves by itself when the month is over.
void PassButton::ZibUpdate() {
    CheckButtonVisibility();
}

void PassButton::OnClick() {
    MapEventButton::OnClick();
    if (!PassManager::IsEventLive())
        return;
    ZibFirebaseAnalytics::SendButtonHit("SeasonPass", "MapButton", "");
    PassPopUpsManager::ShowPassTiersPopup();
}

} // namespace orbrush
