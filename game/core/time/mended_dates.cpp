#include "game/core/time/mended_dates.h"

#include "game/core/store/preferences.h"
#include "game/core/time/unbiased_time.h"

#include <utility>

namespace orbrush {

bool MendClock(DateTime& start, DateTime& end) {
    const DateTime now = ZibUnbiasedTime::UtcNow();
    if (start <= now)
        return false;
    end = now + (end - start);
    start = now;
    return true;
}

bool MendWait(DateTime& next, TimeSpan longest) {
    const DateTime latest = ZibUnbiasedTime::UtcNow() + longest;
    if (next <= latest)
        return false;
    next = latest;
    return true;
}

bool IsLongAgo(DateTime then, DateTime now, TimeSpan time) {
    return now - then > time || then - now > TimeSpan::FromDays(1);
}

DateTime StoredWait(std::string_view name, TimeSpan longest) {
    DateTime next = ZibObscuredPrefs::GetDate(name);
    if (MendWait(next, longest))
        ZibObscuredPrefs::SetDate(name, next);
    return next;
}

void KeepMended(Tracked* owner, std::function<void()> mend) {
    mend();
    ZibUnbiasedTime::SetBack.Add(owner, std::move(mend));
}

} // namespace orbrush
