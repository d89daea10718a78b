/*
 * Reads and writes ranges such as "3" or "1 5" and bursts such as "0.5:10-20". One number stands
 * for both ends, and a mistake is told with the whole text and the expected form.
 */
#include "engine/motion/particles/range.h"

#include "engine/base/text.h"
#include "engine/reflect/describe.h"

namespace orbrush {
namespace {

template <class T> bool Parse(T& number, std::string_view text) {
    // The number's own message is dropped, as both callers write one for the whole text.
    std::string problem;
    return TypeOf<T>().Parse(&number, text, problem);
}

} // namespace

bool ParseText(Range& range, std::string_view text, std::string& problem) {
    const size_t space = Trim(text).find(' ');
    const std::string_view low = Trim(text).substr(0, space);
    // Trimmed again, so that several spaces may stand between the numbers.
    const std::string_view high = space == text.npos ? low : Trim(Trim(text).substr(space));
    if (Parse(range.low, low) && Parse(range.high, high))
        return true;
    problem = "\"" + std::string(text) + "\" should be a number, or the lowest and the highest one";
    return false;
}

std::string FormatText(const Range& range) {
    const std::string low = TypeOf<float>().Format(&range.low);
    return range.low == range.high ? low : low + " " + TypeOf<float>().Format(&range.high);
}

bool ParseText(Burst& burst, std::string_view text, std::string& problem) {
    const size_t colon = text.find(':');
    const std::string_view count = colon == text.npos ? "" : text.substr(colon + 1);
    // Looked for only after the colon, so a minus in the time isn't taken for it. Without a dash,
    // "0.5:10" makes least and most both 10.
    const size_t dash = count.find('-');
    if (Parse(burst.time, text.substr(0, colon)) && Parse(burst.least, count.substr(0, dash)) &&
        Parse(burst.most, dash == count.npos ? count : count.substr(dash + 1)))
        return true;
    problem = "\"" + std::string(text) + "\" should be time:count, or time:least-most";
    return false;
}

std::string FormatText(const Burst& burst) {
    return TypeOf<float>().Format(&burst.time) + ":" + std::to_string(burst.least) + "-" +
           std::to_string(burst.most);
}

} // namespace orbrush
