#include "game/core/string_lib.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "game/core/country_codes.h"
#include "game/core/log.h"

#include <algorithm>
#include <cmath>
#include <glib.h>
#include <langinfo.h>
#include <locale.h>

namespace orbrush {
namespace {

std::string Group(std::string digits, const std::string& mark) {
    for (int place = int(digits.size()) - 3; place > 0 && digits[size_t(place) - 1] != '-'; place -= 3)
        digits.insert(size_t(place), mark);
    return digits;
}

/// At most two decimals, rounded, without zeros at the end.
std::string Short(int64_t hundredths) {
    std::string text = std::to_string(hundredths / 100);
    if (const int64_t rest = hundredths % 100) {
        text += App().Service<NumberMarks>().decimal + char('0' + rest / 10);
        if (rest % 10)
            text += char('0' + rest % 10);
    }
    return text;
}

bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}

/// The separator that begins here, or nothing: "." "," "'" or one of several blanks.
std::string_view SeparatorAt(std::string_view text) {
    for (std::string_view mark : {".", ",", "'", " ", "\u00A0", "\u202F", "\u2019"})
        if (text.substr(0, mark.size()) == mark)
            return mark;
    return {};
}

/// The amount inside a price text, and how it is written.
struct Amount {
    size_t begin = 0, end = 0;
    std::string digits; // without any separators
    int decimals = 0;
    std::string decimalMark, groupMark;
};

Amount FindAmount(const std::string& price) {
    Amount amount;
    amount.begin = amount.end = std::min(price.find_first_of("0123456789"), price.size());
    std::string lastMark;
    int sinceMark = 0, marks = 0;
    while (amount.end < price.size()) {
        const std::string_view mark = SeparatorAt(std::string_view(price).substr(amount.end));
        if (IsDigit(price[amount.end])) {
            amount.digits += price[amount.end++];
            ++sinceMark;
        } else if (!mark.empty() && amount.end + mark.size() < price.size() &&
                   IsDigit(price[amount.end + mark.size()])) {
            if (marks++ > 0)
                amount.groupMark = lastMark;
            lastMark = mark;
            sinceMark = 0;
            amount.end += mark.size();
        } else {
            break;
        }
    }
    if (marks == 0)
        return amount;
    // Three digits behind the only kind of mark are thousands, unless it reads 0.990.
    const bool isGroup = sinceMark == 3 && (amount.groupMark.empty() || amount.groupMark == lastMark) &&
                         amount.digits[0] != '0';
    if (isGroup) {
        amount.groupMark = lastMark;
    } else {
        amount.decimalMark = lastMark;
        amount.decimals = sinceMark;
    }
    return amount;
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

NumberMarks::NumberMarks() : decimal("."), group(",") {
    locale_t own = newlocale(LC_NUMERIC_MASK, "", nullptr);
    if (!own)
        return;
    const std::string ownDecimal = nl_langinfo_l(RADIXCHAR, own), ownGroup = nl_langinfo_l(THOUSEP, own);
    if (ownDecimal != "." || !ownGroup.empty()) { // a device without settings of its own writes as in English
        decimal = ownDecimal;
        group = ownGroup;
    }
    freelocale(own);
}

std::string ZibStringLib::getNumberString(int64_t value, bool useK) {
    if (useK && value >= 10'000'000)
        return Short((value + 5'000) / 10'000) + "M";
    if (useK && value >= 1'000'000)
        return std::to_string((value + 500) / 1'000) + "K";
    if (useK && value >= 10'000)
        return Short((value + 5) / 10) + "K";
    return Group(std::to_string(value), App().Service<NumberMarks>().group);
}

std::string ZibStringLib::GetNewPrice(const std::string& price, float multi) {
    const Amount amount = FindAmount(price);
    if (amount.digits.empty() || amount.digits.size() > 15)
        return price;
    const double unit = std::pow(10, amount.decimals);
    const double old = std::stod(amount.digits) / unit;
    const double scaled = std::nearbyint(old * double(multi)) - (std::nearbyint(old) - old);

    std::string digits = std::to_string(std::llround(std::max(0.0, scaled) * unit));
    if (int(digits.size()) <= amount.decimals)
        digits.insert(0, size_t(amount.decimals) + 1 - digits.size(), '0');
    const size_t whole = digits.size() - size_t(amount.decimals);
    const std::string groupMark = !amount.groupMark.empty()   ? amount.groupMark
                                  : amount.decimalMark == "," ? "."
                                                              : ",";
    return price.substr(0, amount.begin) + Group(digits.substr(0, whole), groupMark) + amount.decimalMark +
           digits.substr(whole) + price.substr(amount.end);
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
