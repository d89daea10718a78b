#include "game/tournament/screens/tourney_trophy.h"

#include "game/map/trophy_flight.h"

namespace orbrush {
namespace {
const ComponentName<TourneyTrophy> TOURNEY_TROPHY("TourneyTrophy");
} // namespace

void TourneyTrophy::Describe(Members& m) {
    Component::Describe(m);
    m.Add("Delay", &TourneyTrophy::Delay);
    m.Add("Manipulate", &TourneyTrophy::Manipulate);
    m.Add("effect", &TourneyTrophy::effect);
}

void TourneyTrophy::Show(Ref<Object> destination, std::function<void()> onComplete) {
    const TrophyFlight flight{.growth = 20,
                              .growTime = 0.49f,
                              .delay = Delay,
                              .travelTime = 0.7f,
                              .manipulate = Manipulate,
                              .effect = effect};
    flight.Launch(GetObject(), GetObject().LocalScale(), std::move(destination), std::move(onComplete));
}

} // namespace orbrush
