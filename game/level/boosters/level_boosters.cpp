#include "game/level/boosters/level_boosters.h"

#include "engine/object/component_type.h"

namespace orbrush {

static const ComponentName<LevelBoosters> LEVEL_BOOSTERS("LevelBoosters");

void LevelBoosters::Describe(Members& m) {
    Component::Describe(m);
}

void LevelBoosters::LevelStarted() {}

} // namespace orbrush
