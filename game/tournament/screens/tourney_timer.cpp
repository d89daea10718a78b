#include "game/tournament/screens/tourney_timer.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"
#include "game/tournament/zibas_tournament_manager.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<TourneyTimer> TOURNEY_TIMER("TourneyTimer");

void TourneyTimer::Describe(Members& m) {
    ZibUpdater::Describe(m);
    m.Add("NormalTimerTimerText", &TourneyTimer::NormalTimerTimerText).Required();
}

void TourneyTimer::OnEnabled() {
    ZibUpdater::OnEnabled();
    ZibUpdate();
}

void TourneyTimer::ZibUpdate() {
    const TimeSpan left = ZibasTournamentManager::GetOnGoingTourneyRemainingTime();
    if (left > TimeSpan()) {
        ShowTimeLeft(NormalTimerTimerText, left);
    } else {
        NormalTimerTimerText->Set("-");
        AskWhatFollows();
    }
}

void TourneyTimer::AskWhatFollows() {
    constexpr double GAP = 2; // seconds
    if (App().clock.realTime < lastAsked + GAP)
        return;
    lastAsked = App().clock.realTime;
    Tournament().RefreshWhenDue();
}

} // namespace orbrush
