#pragma once

#include "engine/base/date_time.h"

#include <functional>
#include <optional>
#include <string>

namespace orbrush {

/// To join: the calendar, with an event that shares its weekends with others.
/// Events that run from a Saturday's first second to Sunday's last one, every other weekend. A weekend
/// belongs to one of them, whoever begins first. Each tells from its own record whether it has this one, and
/// asks before it begins. Who greets before the others also tells which of the coming ones it will take:
///
///     Weekend::Join("Wager", [this] { return EventData && Weekend::IsHeldUntil(EventData->NextEventTime); });
///     ...
///     if (Weekend::CanBegin() && Weekend::IsFreeFor("Wager"))
class Weekend {
public:
    static void Join(std::string event, std::function<bool()> isHolding,
                     std::function<bool(DateTime saturday)> willTake = {});
    static bool IsFreeFor(const std::string& event);
    /// By one that greets before the others.
    static bool WillBeTaken(DateTime saturday);

    /// Not in Sunday's last hours: too little would be left.
    static bool CanBegin();
    /// Of this weekend. On other days there is none, unless a tester has every day count as a Saturday.
    static std::optional<DateTime> Start(bool isAnyDaySaturday);
    /// The next one of that event is two weeks after this one.
    static bool IsHeldUntil(DateTime nextEvent);
};

} // namespace orbrush
