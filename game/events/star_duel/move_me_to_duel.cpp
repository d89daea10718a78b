#include "game/events/star_duel/move_me_to_duel.h"

#include "engine/draw/image.h"
#include "game/events/star_duel/duel_look.h"
#include "game/events/star_duel/star_duel_controller.h"
#include "game/map/room/map_room.h"

namespace orbrush {

static const ComponentName<MoveMeToDuel> MOVE_ME_TO_DUEL("MoveMeToDuel");

void MoveMeToDuel::Describe(Members& m) {
    StarTrophies::Describe(m);
    ORBRUSH_MEMBERS(m, MoveMeToDuel, StarDuelVfx, GoldPinDuelVfx, Manipulate, Delay, TravelTime, CloseTime);
}

bool MoveMeToDuel::HasNewStars() const {
    return StarDuelController::HasInstance() && StarDuelController::Instance()->IsEventLive() &&
           StarDuelController::Instance()->PreviousLevelStarPosted;
}

int MoveMeToDuel::TakeNewStars() {
    StarDuelController::Instance()->PreviousLevelStarPosted = false;
    return StarDuelController::Instance()->PreviousLevelNewStar;
}

void MoveMeToDuel::Launch(Object& trophy) {
    const StarDuel::EventType kind = StarDuelController::Instance()->Event_Type();
    trophy.Get<Image>()->sprite = DuelLook::SignOf(kind);
    const TrophyFlight flight{.growth = 5,
                              .growTime = TravelTime / 3,
                              .delay = Delay,
                              .travelTime = TravelTime,
                              .closeTime = CloseTime,
                              .manipulate = Manipulate,
                              .effect = kind == StarDuel::EventType::StarDuel ? StarDuelVfx : GoldPinDuelVfx};
    flight.Launch(trophy, GetObject().LocalScale(), MapRoom::Instance()->SeenFor(Destination));
}

} // namespace orbrush
