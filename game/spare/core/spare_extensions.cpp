#include "game/spare/core/spare_extensions.h"

#include "engine/base/text.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/time/unbiased_time.h"

#include <algorithm>
#include <glib.h>
#include <memory>

namespace orbrush {

bool SpareExtensions::IsValid(std::string_view text) {
    return !Trim(text).empty();
}

bool SpareExtensions::IsDayDifference(DateTime date, double days) {
    return EnhancedDebugTool::Now().TEST_DAY_DIFFERENCE ||
           (ZibUnbiasedTime::UtcNow() - date).TotalDays() > days;
}

std::string SpareExtensions::ValidateRTL(const std::string& text) {
    glong count = 0;
    const std::unique_ptr<gunichar, void (*)(void*)> letters(
        g_utf8_to_ucs4_fast(text.c_str(), glong(text.size()), &count), g_free);
    gunichar* const end = letters.get() + count;
    const auto isAscii = [](gunichar letter) { return letter < 128; };
    for (gunichar* run = letters.get(); (run = std::find_if(run, end, isAscii)) != end;) {
        gunichar* const runEnd = std::find_if_not(run, end, isAscii);
        if (runEnd == end) // blanks before the last run stay in front of it
            run = std::find_if_not(run, end, [](gunichar letter) { return letter == ' '; });
        std::reverse(run, runEnd);
        run = runEnd;
    }
    const std::unique_ptr<char, void (*)(void*)> turned(
        g_ucs4_to_utf8(letters.get(), count, nullptr, nullptr, nullptr), g_free);
    return turned.get();
}

} // namespace orbrush
