#pragma once

#include "engine/base/date_time.h"

#include <functional>
#include <string_view>

namespace orbrush {

class Tracked;

// A device's clock may have been wrong for a while, and what was saved then may lie years ahead. Whoever
// reads such a record mends it by the trusted clock. Both tell whether they had to.

/// To join: the calendar, with dates that a wrong clock may have saved.
/// What begins in the future begins now, and takes as long as it would have.
bool MendClock(DateTime& start, DateTime& end);
/// Nobody waits longer than it takes.
bool MendWait(DateTime& next, TimeSpan longest);
/// Whether more than so much time has passed since then. What lies days ahead was noted by a wrong clock and
/// would hold for years, so it counts as long ago.
bool IsLongAgo(DateTime then, DateTime now, TimeSpan time);
/// The date of that name in ZibObscuredPrefs, which is mended there, too: else the longest wait would begin
/// anew each time that somebody looks. Without a wait it is when something was done last.
DateTime StoredWait(std::string_view name, TimeSpan longest = {});
/// Does so now, and again whenever the true time becomes known after a fast clock has begun something.
void KeepMended(Tracked* owner, std::function<void()> mend);

} // namespace orbrush
