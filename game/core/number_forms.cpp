/*
 * Learns how a language writes numbers from three samples with known digits, by cutting out what
 * stands between or around those digits, and sets thousands apart with the mark found.
 */
#include "game/core/number_forms.h"

#include "engine/base/text.h"

namespace orbrush {
namespace {

/// What an example has between two places.
std::string Part(std::string_view example, size_t begin, size_t end = std::string_view::npos) {
    return Replace(std::string(example.substr(begin, end - begin)), " ", "\u00A0");
}

} // namespace

// "1,234.5" gives "," and "."; "20%" gives nothing before and "%" after; "4,99 $" gives a no-break
// space as the gap. `currencyGap` reads `isCurrencyFirst`, which must therefore stay declared
// before it.
NumberForms::NumberForms(std::string_view number, std::string_view percent, std::string_view price)
    : group(Part(number, number.find('1') + 1, number.find('2'))),
      decimal(Part(number, number.find('4') + 1, number.find('5'))),
      beforePercent(Part(percent, 0, percent.find('2'))), afterPercent(Part(percent, percent.find('0') + 1)),
      isCurrencyFirst(price.starts_with('$')),
      currencyGap(isCurrencyFirst ? Part(price, 1, price.find('4'))
                                  : Part(price, price.rfind('9') + 1, price.find('$'))) {}

std::string NumberForms::Group(std::string digits) const {
    return InGroups(std::move(digits), group);
}

std::string InGroups(std::string digits, const std::string& mark) {
    // Goes from right to left, so that an inserted mark doesn't shift the places still to come:
    // "1234567" gets marks at 4 and then 1. The test for "-" keeps "-123456" from becoming
    // "-,123,456".
    for (int place = int(digits.size()) - 3; place > 0 && digits[size_t(place) - 1] != '-'; place -= 3)
        digits.insert(size_t(place), mark);
    return digits;
}

} // namespace orbrush
