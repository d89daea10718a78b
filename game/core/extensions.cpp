#include "game/core/extensions.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "engine/draw/pictures.h"
#include "game/core/country_codes.h"
#include "game/core/string_lib.h"
#include "game/core/testers/enhanced_debug_tool.h"

#include <algorithm>
#include <glib.h>
#include <memory>
#include <strings.h>

namespace orbrush {
namespace {

std::string Digits(int64_t number, size_t atLeast) {
    const std::string digits = std::to_string(std::abs(number));
    return (number < 0 ? "-" : "") + std::string(atLeast - std::min(atLeast, digits.size()), '0') + digits;
}

std::string FlagName(std::string iso) {
    if (iso.size() != 2) {
        auto known = IsoCountryCodes().find(iso);
        iso = known != IsoCountryCodes().end() ? known->second : ZibStringLib::ConvertToISO2Country(iso);
    }
    std::transform(iso.begin(), iso.end(), iso.begin(),
                   [](unsigned char c) { return char(std::tolower(c)); });
    return "flags/" + iso;
}

struct GlibDeleter {
    void operator()(void* memory) const { g_free(memory); }
};
template <class T> using GlibText = std::unique_ptr<T, GlibDeleter>;

} // namespace

EnumNames NamesOf(ZibPivot) {
    return {{"None", 0},       {"TopLeft", 1},      {"TopCenter", 2},   {"TopRight", 3},
            {"BottomLeft", 4}, {"BottomCenter", 5}, {"BottomRight", 6}, {"Middle", 7}};
}

Random ZibExtensions::ShuffleRandom() {
    return Random(uint64_t(App().DeviceTime().ticks / (TimeSpan::TICKS_PER_SECOND / 1000) % 1000));
}

int64_t ZibExtensions::NumberOf(const IntegerType& type, std::string_view text) {
    const std::string wanted(Trim(text));
    for (auto& [name, number] : type.names)
        if (strcasecmp(name.c_str(), wanted.c_str()) == 0)
            return number;
    char* end = nullptr;
    const int64_t number = std::strtoll(wanted.c_str(), &end, 10);
    if (wanted.empty() || *end)
        throw std::invalid_argument("\"" + wanted + "\" is no " + type.name);
    return number;
}

Vec2 ZibExtensions::ToVector2Orig(ZibPivot pivot) {
    switch (pivot) {
    case ZibPivot::TopLeft:
        return {0, 1};
    case ZibPivot::TopCenter:
        return {0.5f, 1};
    case ZibPivot::TopRight:
        return {1, 1};
    case ZibPivot::BottomLeft:
        return {0, 0};
    case ZibPivot::BottomCenter:
        return {0.5f, 0};
    case ZibPivot::BottomRight:
        return {1, 0};
    default:
        return {0.5f, 0.5f};
    }
}

Vec2 ZibExtensions::ToVector2(ZibPivot pivot) {
    const Vec2 fromCenter = ToVector2Orig(pivot) - Vec2{0.5f, 0.5f};
    return Vec2{0.5f, 0.5f} + fromCenter * Vec2{1.4f, 1.5f};
}

std::string ZibExtensions::ToLevelString(int level) {
    return Digits(level, 4);
}

std::string ZibExtensions::ToZibString(TimeSpan duration) {
    const int64_t seconds = duration.ticks / TimeSpan::TICKS_PER_SECOND;
    if (duration >= TimeSpan::FromDays(4))
        return App().Service<DurationWords>().days(duration.Days());
    if (duration >= TimeSpan::FromHours(1))
        return Digits(seconds / 3600, 2) + ":" + Digits(duration.Minutes(), 2) + ":" +
               Digits(duration.Seconds(), 2);
    return Digits(seconds / 60, 2) + ":" + Digits(duration.Seconds(), 2);
}

std::string ZibExtensions::ToZibString(DateTime date) {
    const DateTime whole{date.ticks - date.ticks % TimeSpan::TICKS_PER_SECOND}; // without a zone's letter
    return FormatText(whole);
}

DateTime ZibExtensions::NextDay(DateTime date, int dayOfWeek) {
    const int days = (dayOfWeek - date.DayOfWeek() + 7) % 7;
    return date + TimeSpan::FromDays(days ? days : 7);
}

DateTime ZibExtensions::EndOfDay(DateTime date) {
    return date.Date() + TimeSpan::FromDays(1) - TimeSpan::FromSeconds(0.001);
}

Picture ZibExtensions::GetFlag(const std::string& iso) {
    const bool isKnown = strcasecmp(iso.c_str(), "Country") != 0 && IsFlagPresent(iso);
    return App().pictures->Find(isKnown ? FlagName(iso) : "flags/country");
}

bool ZibExtensions::IsFlagPresent(const std::string& iso) {
    return !iso.empty() && strcasecmp(iso.c_str(), "Unknown") != 0 && App().pictures->Has(FlagName(iso));
}

std::string ZibExtensions::ZibNormalize(const std::string& text) {
    GlibText<char> normal(g_utf8_normalize(text.c_str(), gssize(text.size()), G_NORMALIZE_ALL_COMPOSE));
    return normal ? normal.get() : text; // what is no valid text stays as it is
}

} // namespace orbrush
