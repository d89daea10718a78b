#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace orbrush {

enum class DateKind : unsigned char { Unspecified, Utc, Local };

/// A span of time in ticks of 100 nanoseconds, as saved records count it.
struct TimeSpan {
    int64_t ticks = 0;

    static constexpr int64_t TICKS_PER_SECOND = 10'000'000;
    static constexpr TimeSpan FromSeconds(double seconds) { return {int64_t(seconds * TICKS_PER_SECOND)}; }
    static constexpr TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
    static constexpr TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
    static constexpr TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }

    double TotalSeconds() const { return double(ticks) / TICKS_PER_SECOND; }
    double TotalMinutes() const { return TotalSeconds() / 60; }
    double TotalHours() const { return TotalSeconds() / 3600; }
    double TotalDays() const { return TotalSeconds() / 86400; }
    int Days() const { return int(ticks / (TICKS_PER_SECOND * 86400)); }
    int Hours() const { return int(ticks / (TICKS_PER_SECOND * 3600) % 24); }
    int Minutes() const { return int(ticks / (TICKS_PER_SECOND * 60) % 60); }
    int Seconds() const { return int(ticks / TICKS_PER_SECOND % 60); }

    TimeSpan operator+(TimeSpan o) const { return {ticks + o.ticks}; }
    TimeSpan operator-(TimeSpan o) const { return {ticks - o.ticks}; }
    auto operator<=>(const TimeSpan&) const = default;
};

/// A clock's reading from year 1 to 9999, counted in ticks. Two dates with one reading are equal, whatever
/// their kind: stores keep only the reading.
struct DateTime {
    int64_t ticks = 0; // 0 is the smallest date; the game uses it for "never"
    DateKind kind = DateKind::Unspecified;

    static constexpr int64_t MAX_TICKS = 3155378975999999999;
    static constexpr int64_t UNIX_EPOCH = 621355968000000000;

    static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
                       DateKind kind = DateKind::Unspecified);
    static DateTime FromUnix(double seconds) {
        return {UNIX_EPOCH + int64_t(seconds * TimeSpan::TICKS_PER_SECOND), DateKind::Utc};
    }
    static bool IsValid(int64_t ticks) { return ticks >= 0 && ticks <= MAX_TICKS; }

    int Year() const;
    int Month() const; // 1 to 12
    int Day() const;   // 1 to 31
    int DayOfWeek() const {
        return int((ticks / (TimeSpan::TICKS_PER_SECOND * 86400) + 1) % 7);
    } // 0 is Sunday
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    TimeSpan TimeOfDay() const { return {ticks % (TimeSpan::TICKS_PER_SECOND * 86400)}; }
    DateTime Date() const { return {ticks - TimeOfDay().ticks, kind}; }
    double ToUnix() const { return double(ticks - UNIX_EPOCH) / TimeSpan::TICKS_PER_SECOND; }
    DateTime ToLocal() const; // a date of unspecified kind counts as UTC
    DateTime ToUtc() const;   // a date of unspecified kind counts as local

    DateTime operator+(TimeSpan span) const; // stays between the smallest and the largest date
    DateTime operator-(TimeSpan span) const { return *this + TimeSpan{-span.ticks}; }
    TimeSpan operator-(DateTime o) const { return {ticks - o.ticks}; }
    std::strong_ordering operator<=>(const DateTime& o) const { return ticks <=> o.ticks; }
    bool operator==(const DateTime& o) const { return ticks == o.ticks; }
};

/// "2026-05-04T10:00:00.5Z": up to seven digits of a second, then Z, an offset or nothing by its kind.
std::string FormatText(const DateTime& date);
bool ParseText(DateTime& date, std::string_view text, std::string& problem);

} // namespace orbrush
