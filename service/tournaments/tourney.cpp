#include "service/tournaments/tourney.h"

#include <algorithm>
#include <chrono>
#include <cstdio>

namespace orbrush::service {
namespace {

using namespace std::chrono;

sys_days MondayBefore(sys_days day) {
    return day - (weekday(day) - Monday);
}

int64_t Seconds(sys_days day) {
    return duration_cast<seconds>(day.time_since_epoch()).count();
}

/// A week belongs to the year that has its Thursday.
std::string NameOfWeek(sys_days monday) {
    const sys_days thursday = monday + days(3);
    const year itsYear = year_month_day(thursday).year();
    char name[32];
    std::snprintf(name, sizeof name, "%04d-W%02d", int(itsYear),
                  int((thursday - sys_days(itsYear / January / 1)).count() / 7 + 1));
    return name;
}

} // namespace

Tourney Tourney::At(int64_t time, int minutes) {
    const sys_days monday = MondayBefore(floor<days>(sys_seconds(seconds(time))));
    const int64_t start = Seconds(monday);
    if (minutes <= 0)
        return {NameOfWeek(monday), start, start + WEEK};
    const int64_t length = int64_t(minutes) * 60, number = (time - start) / length;
    char name[32];
    std::snprintf(name, sizeof name, ".%05d", int(number));
    return {NameOfWeek(monday) + name, start + number * length,
            std::min(start + (number + 1) * length, start + WEEK)};
}

std::optional<Tourney> Tourney::Find(const std::string& id, int minutes) {
    int inYear = 0, week = 0, number = 0;
    if (std::sscanf(id.c_str(), "%4d-W%2d.%5d", &inYear, &week, &number) < 2 || inYear < 1970 || week < 1)
        return std::nullopt;
    const sys_days monday = MondayBefore(year(inYear) / January / 4) + weeks(week - 1);
    Tourney tourney = At(Seconds(monday) + int64_t(number) * minutes * 60, minutes);
    return tourney.id == id ? std::optional(std::move(tourney)) : std::nullopt;
}

} // namespace orbrush::service
