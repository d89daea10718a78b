#include "engine/base/date_time.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <ctime>

namespace orbrush {
namespace {

constexpr int64_t TICKS_PER_DAY = TimeSpan::TICKS_PER_SECOND * 86400;
constexpr int64_t DAYS_TO_EPOCH = DateTime::UNIX_EPOCH / TICKS_PER_DAY;

std::chrono::year_month_day CalendarOf(int64_t ticks) {
    return std::chrono::sys_days(std::chrono::days(ticks / TICKS_PER_DAY - DAYS_TO_EPOCH));
}

/// How far the device's zone was ahead of UTC at that moment, in ticks.
int64_t OffsetAt(const DateTime& utc) {
    const std::time_t seconds = std::time_t((utc.ticks - DateTime::UNIX_EPOCH) / TimeSpan::TICKS_PER_SECOND);
    std::tm local{};
    localtime_r(&seconds, &local);
    return int64_t(local.tm_gmtoff) * TimeSpan::TICKS_PER_SECOND;
}

} // namespace

DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second, DateKind kind) {
    const std::chrono::sys_days days = std::chrono::year(year) / month / day;
    const int64_t seconds = hour * 3600 + minute * 60 + second;
    return {(days.time_since_epoch().count() + DAYS_TO_EPOCH) * TICKS_PER_DAY +
                seconds * TimeSpan::TICKS_PER_SECOND,
            kind};
}

int DateTime::Year() const {
    return int(CalendarOf(ticks).year());
}
int DateTime::Month() const {
    return int(unsigned(CalendarOf(ticks).month()));
}
int DateTime::Day() const {
    return int(unsigned(CalendarOf(ticks).day()));
}
int DateTime::DayOfYear() const {
    return int((ticks - Of(Year(), 1, 1).ticks) / TICKS_PER_DAY) + 1;
}

DateTime DateTime::operator+(TimeSpan span) const {
    return {std::clamp<int64_t>(ticks + span.ticks, 0, MAX_TICKS), kind};
}

DateTime DateTime::ToLocal() const {
    if (kind == DateKind::Local)
        return *this;
    DateTime local = *this + TimeSpan{OffsetAt(*this)};
    local.kind = DateKind::Local;
    return local;
}

DateTime DateTime::ToUtc() const {
    if (kind == DateKind::Utc)
        return *this;
    DateTime utc = *this - TimeSpan{OffsetAt(*this)};
    utc = *this - TimeSpan{OffsetAt(utc)}; // the zone's offset belongs to the moment, not to the reading
    utc.kind = DateKind::Utc;
    return utc;
}

std::string FormatText(const DateTime& date) {
    char text[64];
    int length = std::snprintf(text, sizeof text, "%04d-%02d-%02dT%02d:%02d:%02d", date.Year(), date.Month(),
                               date.Day(), date.Hour(), date.Minute(), date.Second());
    if (const int64_t fraction = date.ticks % TimeSpan::TICKS_PER_SECOND) {
        length += std::snprintf(text + length, sizeof text - size_t(length), ".%07d", int(fraction));
        while (text[length - 1] == '0')
            --length;
    }
    std::string result(text, size_t(length));
    if (date.kind == DateKind::Utc)
        result += "Z";
    if (date.kind == DateKind::Local) {
        const int64_t minutes = (date.ticks - date.ToUtc().ticks) / (TimeSpan::TICKS_PER_SECOND * 60);
        std::snprintf(text, sizeof text, "%c%02d:%02d", minutes < 0 ? '-' : '+', int(std::abs(minutes)) / 60,
                      int(std::abs(minutes)) % 60);
        result += text;
    }
    return result;
}

bool ParseText(DateTime& date, std::string_view text, std::string& problem) {
    const char* at = text.data();
    const char* end = at + text.size();
    auto number = [&](int& value, size_t digits, char before) {
        if (before && (at == end || *at++ != before))
            return false;
        if (size_t(end - at) < digits || std::from_chars(at, at + digits, value).ptr != at + digits)
            return false;
        at += digits;
        return true;
    };
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
    bool sound = number(year, 4, 0) && number(month, 2, '-') && number(day, 2, '-');
    if (sound && at != end)
        sound = number(hour, 2, *at == ' ' ? ' ' : 'T') && number(minute, 2, ':') &&
                (at == end || *at != ':' || number(second, 2, ':'));
    sound = sound && year >= 1 && hour < 24 && minute < 60 && second < 60 &&
            (std::chrono::year(year) / month / day).ok();
    if (!sound) {
        problem = "\"" + std::string(text) + "\" is no date like 2026-05-04T10:00:00Z";
        return false;
    }
    DateTime read = DateTime::Of(year, month, day, hour, minute, second);
    if (at != end && *at == '.') {
        int64_t unit = TimeSpan::TICKS_PER_SECOND;
        for (++at; at != end && *at >= '0' && *at <= '9'; ++at)
            read.ticks += (*at - '0') * (unit /= 10);
    }
    if (at != end && *at == 'Z') {
        read.kind = DateKind::Utc;
        ++at;
    } else if (at != end && (*at == '+' || *at == '-')) {
        const int sign = *at == '-' ? -1 : 1;
        int hours = 0, minutes = 0;
        ++at;
        if (!number(hours, 2, 0) || !number(minutes, 2, at != end && *at == ':' ? ':' : 0)) {
            problem = "\"" + std::string(text) + "\" has no sound offset";
            return false;
        }
        read = read - TimeSpan::FromMinutes(sign * (hours * 60 + minutes));
        read.kind = DateKind::Utc;
        read = read.ToLocal();
    }
    if (at != end) {
        problem = "\"" + std::string(text) + "\" goes on after the date";
        return false;
    }
    date = read;
    return true;
}

} // namespace orbrush
