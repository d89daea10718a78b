#include "game/map/move_me_to_event.h"

#include "game/clans/tourney_trophy.h"
#include "game/clans/zibas_tournament_manager.h"
#include "game/events/star_duel/star_duel_controller.h"
#include "game/progress/global_data.h"

#include <utility>

namespace orbrush {
namespace {
const ComponentName<MoveMeToDuel> MOVE_ME_TO_DUEL("MoveMeToDuel");
const ComponentName<MoveMeToTourney> MOVE_ME_TO_TOURNEY("MoveMeToTourney");
} // namespace

void MoveMeToDuel::Describe(Members& m) {
    StarTrophies::Describe(m);
    m.Add("StarDuelVfx", &MoveMeToDuel::StarDuelVfx);
    m.Add("GoldPinDuelVfx", &MoveMeToDuel::GoldPinDuelVfx);
    m.Add("Manipulate", &MoveMeToDuel::Manipulate);
    m.Add("Delay", &MoveMeToDuel::Delay);
    m.Add("TravelTime", &MoveMeToDuel::TravelTime);
    m.Add("CloseTime", &MoveMeToDuel::CloseTime);
}

bool MoveMeToDuel::HasNewStars() const {
    return StarDuelController::HasInstance() && StarDuelController::Instance()->IsEventLive &&
           StarDuelController::Instance()->PreviousLevelStarPosted;
}

int MoveMeToDuel::TakeNewStars() {
    StarDuelController::Instance()->PreviousLevelStarPosted = false;
    return StarDuelController::Instance()->PreviousLevelNewStar;
}

void MoveMeToDuel::Launch(Object& trophy) {
    const bool isStarDuel = StarDuelController::Instance()->Event_Type == StarDuelController::StarDuel;
    const TrophyFlight flight{.growth = 5,
                              .growTime = TravelTime / 3,
                              .delay = Delay,
                              .travelTime = TravelTime,
                              .closeTime = CloseTime,
                              .manipulate = Manipulate,
                              .effect = isStarDuel ? StarDuelVfx : GoldPinDuelVfx};
    flight.Launch(trophy, GetObject().LocalScale(), Destination);
}

bool MoveMeToTourney::HasNewStars() const {
    return ZibasTournamentManager::CanShowTourneyUI() && GlobalData::PreviousLevelStarPosted;
}

int MoveMeToTourney::TakeNewStars() {
    GlobalData::PreviousLevelStarPosted = false;
    return std::exchange(GlobalData::PreviousLevelNewStar, 0);
}

void MoveMeToTourney::Launch(Object& trophy) {
    trophy.Get<TourneyTrophy>()->Show(Destination);
    AnimationFinish()();
}

} // namespace orbrush
