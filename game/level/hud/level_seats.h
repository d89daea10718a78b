#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// To join: the levels, with an offer at the edge of one that is played.
/// Where features offer help while a level runs: at its left edge, one above the other, so that none covers
/// another's. A feature makes its button as it likes and gives it a seat; whoever is hidden takes no room:
///
///     LevelSeats::Instance()->Seat(*helpButton);
///
/// The free booster has no seat: it goes straight into the cannon, and is offered beside it (ads/FreeBoost).
class LevelSeats : public ZibSingletonScene<LevelSeats> {
public:
    Ref<Object> column;

    void Seat(Object& button) { button.SetParent(&*column, false); }

    static void Describe(Members& members);
};

} // namespace orbrush
