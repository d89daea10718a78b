#pragma once

#include <functional>

namespace orbrush {

class Tracked;

/// To join: the map, with what is done whenever it opens.
/// Before anybody greets. So a manager lets go what ran out meanwhile, and begins what is due:
///
///     WhenMapOpens(this, [this] { CheckForNewEvent(); }); // in Init
void WhenMapOpens(Tracked* owner, std::function<void()> call);

} // namespace orbrush
