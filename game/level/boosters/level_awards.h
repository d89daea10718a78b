#pragma once

namespace orbrush {

/// Plays the boosters that were selected into the level that has begun, one after the other. Until that is
/// done, the field can't be touched.
void AwardSelectedBoosters(float spawnDelay, bool isNormalLevel);

} // namespace orbrush
