/*
 * Finds the number inside a price text and rewrites it. FindAmount splits the text into digits,
 * marks and position, and both public methods build on that: GetOwnPrice puts the price together
 * anew by the NumberForms service, while GetNewPrice scales the number and keeps the text around
 * it. A text without digits comes back unchanged from both.
 */
#include "engine/app/application.h"
#include "engine/base/text.h"
#include "game/core/number_forms.h"
#include "game/core/string_lib.h"

#include <algorithm>
#include <cmath>
#include <glib.h>

namespace orbrush {
namespace {

bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}

/// The separator that begins here, or nothing: "." "," "'" or one of several blanks.
std::string_view SeparatorAt(std::string_view text) {
    // The marks are literals, so the returned view stays valid after `text` is gone. The last
    // three take several bytes in UTF-8, which is why callers advance by mark.size().
    for (std::string_view mark : {".", ",", "'", " ", "\u00A0", "\u202F", "\u2019"})
        if (text.substr(0, mark.size()) == mark)
            return mark;
    return {};
}

/// The amount inside a price text, and how it is written.
struct Amount {
    // Byte offsets into the price; `end` lies one past the last digit.
    size_t begin = 0, end = 0;
    std::string digits; // without any separators
    int decimals = 0;
    std::string decimalMark, groupMark;
};

Amount FindAmount(const std::string& price) {
    Amount amount;
    // Without a digit both ends land on the text's size, so that substr in the callers stays in
    // range.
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
            // A further mark shows that the one before it stood between groups. In "1.234,56" the
            // comma makes "." the group mark and leaves "," as the last one, with two digits
            // behind it.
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

/// What would stand between its thousands, if it had any.
std::string GroupMarkOf(const Amount& amount) {
    const NumberForms& own = App().Service<NumberForms>();
    if (!amount.groupMark.empty())
        return amount.groupMark;
    // With no foreign decimal mark to go by, our own group mark fits. Otherwise the two must
    // differ: "999,00" doubled where "." is our decimal mark becomes "1.998,00".
    if (amount.decimalMark.empty() || amount.decimalMark == own.decimal)
        return own.group;
    return amount.decimalMark == "," ? "." : ",";
}

/// "kr" needs a blank before its number, "$" does not.
bool EndsInLetter(const std::string& sign) {
    // Steps back from the terminating zero to the last whole character, so `sign` must not be
    // empty.
    return g_unichar_isalpha(g_utf8_get_char(g_utf8_prev_char(sign.c_str() + sign.size())));
}

} // namespace

std::string ZibStringLib::GetOwnPrice(const std::string& price) {
    const Amount amount = FindAmount(price);
    const std::string before(Trim(price.substr(0, amount.begin))), after(Trim(price.substr(amount.end)));
    // Exactly one side must hold the currency sign. With text on both sides or on neither, the
    // price stays as it came.
    if (amount.digits.empty() || before.empty() == after.empty())
        return price;
    const NumberForms& own = App().Service<NumberForms>();
    const size_t whole = amount.digits.size() - size_t(amount.decimals);
    const std::string number = own.Group(amount.digits.substr(0, whole)) +
                               (amount.decimals > 0 ? own.decimal + amount.digits.substr(whole) : "");
    const std::string sign = before + after;
    if (own.isCurrencyFirst)
        return sign + (EndsInLetter(sign) ? "\u00A0" : own.currencyGap) + number;
    return number + own.currencyGap + sign;
}

std::string ZibStringLib::GetNewPrice(const std::string& price, float multi) {
    const Amount amount = FindAmount(price);
    // A double holds any whole number of 15 digits exactly; longer ones could change on the way.
    if (amount.digits.empty() || amount.digits.size() > 15)
        return price;
    const double unit = std::pow(10, amount.decimals);
    const double old = std::stod(amount.digits) / unit;
    // Scales to a whole amount, then takes off what the old price lacked to its nearest whole one,
    // which keeps endings such as .99: 1.99 times 2 is 3.98, rounded to 4, less 0.01 gives 3.99.
    const double scaled = std::nearbyint(old * double(multi)) - (std::nearbyint(old) - old);

    std::string digits = std::to_string(std::llround(std::max(0.0, scaled) * unit));
    // At least one digit must stand before the decimals: "0" with two decimals is filled up to
    // "000" and reads 0.00.
    if (int(digits.size()) <= amount.decimals)
        digits.insert(0, size_t(amount.decimals) + 1 - digits.size(), '0');
    const size_t whole = digits.size() - size_t(amount.decimals);
    return price.substr(0, amount.begin) + InGroups(digits.substr(0, whole), GroupMarkOf(amount)) +
           amount.decimalMark + digits.substr(whole) + price.substr(amount.end);
}

} // namespace orbrush
