#pragma once

#include "service/wire/call.h"

namespace orbrush::service {

/// The game's last one, GlobalData::MAX_LEVEL.
inline constexpr int64_t HIGHEST_LEVEL = 50'000;

// Operations of /ScoreAPI/: the levels of a player on all devices, and the record that travels with them.

Reply GetScores(const Call& call);
/// What was reached once stays: of each level the larger score and the larger pin. The reply tells whether
/// another device has reached something since this one has asked.
Reply SaveScores(const Call& call);

} // namespace orbrush::service
