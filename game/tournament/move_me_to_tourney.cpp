#include "game/tournament/move_me_to_tourney.h"

#include "game/progress/global_data.h"
#include "game/tournament/tourney_trophy.h"
#include "game/tournament/zibas_tournament_manager.h"

#include <utility>

namespace orbrush {

static const ComponentName<MoveMeToTourney> MOVE_ME_TO_TOURNEY("MoveMeToTourney");

bool MoveMeToTourney::HasNewStars() const {
    return ZibasTournamentManager::CanShowTourneyUI() && GlobalData::PreviousLevelStarPosted();
}

int MoveMeToTourney::TakeNewStars() {
    GlobalData::PreviousLevelStarPosted() = false;
    return std::exchange(GlobalData::PreviousLevelNewStar(), 0);
}

void MoveMeToTourney::Launch(Object& trophy) {
    trophy.Get<TourneyTrophy>()->Show(Destination);
    AnimationFinish()();
}

} // namespace orbrush
