#include "game/core/string_lib.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "game/core/country_codes.h"
#include "game/core/log.h"
#include "game/core/number_forms.h"

#include <algorithm>
#include <glib.h>

namespace orbrush {
namespace {

/// At most two decimals, rounded, without zeros at the end.
std::string Short(int64_t hundredths) {
    std::string text = std::to_string(hundredths / 100);
    if (const int64_t rest = hundredths % 100) {
        text += App().Service<NumberForms>().decimal + char('0' + rest / 10);
        if (rest % 10)
            text += char('0' + rest % 10);
    }
    return text;
}

std::string Find(const std::string& code, bool fromThree) {
    const std::string wanted = [&] {
        std::string upper = code;
        std::transform(upper.begin(), upper.end(), upper.begin(),
                       [](unsigned char c) { return char(std::toupper(c)); });
        return upper;
    }();
    for (auto& [three, two] : IsoCountryCodes())
        if (three.size() == 3 && (fromThree ? three : two) == wanted)
            return fromThree ? two : three;
    return code;
}

} // namespace

std::string ZibStringLib::getNumberString(int64_t value, bool useK) {
    if (useK && value >= 10'000'000)
        return Short((value + 5'000) / 10'000) + "M";
    if (useK && value >= 1'000'000)
        return std::to_string((value + 500) / 1'000) + "K";
    if (useK && value >= 10'000)
        return Short((value + 5) / 10) + "K";
    return App().Service<NumberForms>().Group(std::to_string(value));
}

std::string ZibStringLib::GetPercentString(int64_t value) {
    const NumberForms& forms = App().Service<NumberForms>();
    return forms.beforePercent + std::to_string(value) + forms.afterPercent;
}

std::string ZibStringLib::ConvertToISO2Country(const std::string& code) {
    const std::string found = Find(code, true);
    if (!code.empty() && found.size() != 2)
        ZibLog::Error("Cannot find two country mapping for: " + code);
    return found;
}

std::string ZibStringLib::ConvertToISO3Country(const std::string& code) {
    const std::string found = Find(code, false);
    if (!code.empty() && found.size() != 3)
        ZibLog::Error("Cannot find three country mapping for: " + code);
    return found;
}

bool ZibStringLib::IsISO3CountryValid(const std::string& code) {
    return code.size() == 3 || (code.size() == 2 && Find(code, false) != code);
}

std::string ZibStringLib::RandomizeDays(std::string url, int resetDays) {
    if (url.empty())
        return url;
    while (url.size() > 2 && (url.back() == '?' || url.back() == '&'))
        url.pop_back();
    const DateTime today = App().DeviceTime().ToLocal();
    char date[32];
    std::snprintf(date, sizeof date, "%d%02d%02d", today.Year(), today.Month(),
                  resetDays > 0 ? today.Day() / resetDays : 0);
    return url + (url.find('?') == std::string::npos ? "?" : "&") + "dtDay=" + date;
}

std::string ZibStringLib::Truncate(const std::string& name, int maxLength) {
    const std::string trimmed(Trim(name));
    if (g_utf8_strlen(trimmed.c_str(), -1) <= maxLength)
        return trimmed;
    const char* end = g_utf8_offset_to_pointer(trimmed.c_str(), maxLength + 1);
    const std::string start = trimmed.substr(0, size_t(end - trimmed.c_str()));
    return start.substr(0, start.rfind(' '));
}

} // namespace orbrush
