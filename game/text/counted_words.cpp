#include "game/text/counted_words.h"

#include "engine/base/text.h"

#include <algorithm>

namespace orbrush {
namespace {

size_t FormOf(int64_t count, std::string_view language) {
    const auto isWithin = [](int64_t number, int64_t first, int64_t last) {
        return first <= number && number <= last;
    };
    const int64_t rest = count % 100;
    if (language == "RU")
        return isWithin(rest, 11, 14) ? 2 : rest % 10 == 1 ? 0 : isWithin(rest % 10, 2, 4) ? 1 : 2;
    if (language == "CS")
        return count == 1 ? 0 : isWithin(count, 2, 4) ? 1 : 2;
    if (language == "AR")
        return isWithin(rest, 3, 10) ? 0 : rest > 10 ? 1 : 2;
    return count == 1 ? 0 : 1;
}

} // namespace

std::string FormFor(int64_t count, std::string_view forms, std::string_view language) {
    const std::vector<std::string_view> each = Split(forms, '|');
    return std::string(each[std::min(FormOf(count, language), each.size() - 1)]);
}

} // namespace orbrush
