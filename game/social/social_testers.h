#pragma once

namespace orbrush {

/// What testers can do with pages and sheets that lead out of the game.
void JoinSocialTesters();

} // namespace orbrush
