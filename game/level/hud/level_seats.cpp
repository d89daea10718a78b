#include "game/level/hud/level_seats.h"

namespace orbrush {

static const ComponentName<LevelSeats> LEVEL_SEATS("LevelSeats");

void LevelSeats::Describe(Members& m) {
    Component::Describe(m);
    m.Add("column", &LevelSeats::column).Required();
}

} // namespace orbrush
