#include "game/tournament/screens/move_me_to_tourney.h"

#include "game/map/map_ui.h"
#include "game/map/pages/scroll_button_group.h"
#include "game/progress/global_data.h"
#include "game/tournament/screens/tourney_trophy.h"
#include "game/tournament/zibas_tournament_manager.h"

#include <utility>

namespace orbrush {

static const ComponentName<MoveMeToTourney> MOVE_ME_TO_TOURNEY("MoveMeToTourney");

void MoveMeToTourney::OnStarted() {
    const ScrollButtonGroup& tabs = *MapUI::Instance()->scrollButtonGroup;
    Destination = tabs.panelButtons.at(size_t(MapScreen::TOURNEY))->iconRectTransform;
    StarTrophies::OnStarted();
}

bool MoveMeToTourney::HasNewStars() const {
    return ZibasTournamentManager::CanShowTourneyUI() && GlobalData::PreviousLevelStarPosted();
}

int MoveMeToTourney::TakeNewStars() {
    GlobalData::PreviousLevelStarPosted() = false;
    return std::exchange(GlobalData::PreviousLevelNewStar(), 0);
}

void MoveMeToTourney::Launch(Object& trophy) {
    trophy.Get<TourneyTrophy>()->Show(Destination);
    AnimationFinish();
}

} // namespace orbrush
