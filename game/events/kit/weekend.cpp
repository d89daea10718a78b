#include "game/events/kit/weekend.h"

#include "engine/app/application.h"
#include "game/core/time/unbiased_time.h"

#include <algorithm>
#include <map>

namespace orbrush {
namespace {

constexpr int SUNDAY = 0, SATURDAY = 6;

struct WeekendEvent {
    std::function<bool()> isHolding;
    std::function<bool(DateTime)> willTake;
};

struct Joined {
    std::map<std::string, WeekendEvent> events;
};

} // namespace

void Weekend::Join(std::string event, std::function<bool()> isHolding,
                   std::function<bool(DateTime)> willTake) {
    App().Service<Joined>().events[std::move(event)] = {std::move(isHolding), std::move(willTake)};
}

bool Weekend::IsFreeFor(const std::string& event) {
    return std::ranges::none_of(App().Service<Joined>().events, [&](const auto& each) {
        return each.first != event && each.second.isHolding();
    });
}

bool Weekend::WillBeTaken(DateTime saturday) {
    return std::ranges::any_of(App().Service<Joined>().events, [&](const auto& each) {
        return each.second.willTake && each.second.willTake(saturday);
    });
}

bool Weekend::CanBegin() {
    constexpr double LAST_HOUR = 21;
    const DateTime now = ZibUnbiasedTime::UtcNow();
    return now.DayOfWeek() == SATURDAY ||
           (now.DayOfWeek() == SUNDAY && now.TimeOfDay() < TimeSpan::FromHours(LAST_HOUR));
}

std::optional<DateTime> Weekend::Start(bool isAnyDaySaturday) {
    const DateTime now = ZibUnbiasedTime::UtcNow();
    if (isAnyDaySaturday || now.DayOfWeek() == SATURDAY)
        return now.Date();
    if (now.DayOfWeek() == SUNDAY)
        return now.Date() - TimeSpan::FromDays(1);
    return std::nullopt;
}

bool Weekend::IsHeldUntil(DateTime nextEvent) {
    return nextEvent - ZibUnbiasedTime::UtcNow() >= TimeSpan::FromDays(12);
}

} // namespace orbrush
