/*
 * Reads and writes distances from the four sides, as one number for all of them or as four.
 */
#include "engine/ui/insets.h"

#include "engine/base/parse.h"
#include "engine/base/text.h"
#include "engine/reflect/describe.h"

namespace orbrush {

bool ParseText(Insets& insets, std::string_view text, std::string& problem) {
    // Trimmed first, because a space inside is what tells four numbers from one.
    text = Trim(text);
    if (text.find(' ') == text.npos) {
        float all = 0;
        if (!TypeOf<float>().Parse(&all, text, problem))
            return false;
        insets = {all, all, all, all};
        return true;
    }
    Rect sides;
    if (!ParseText(sides, text, problem)) {
        problem = "\"" + std::string(text) + "\" is neither one distance nor four: left, bottom, right, top";
        return false;
    }
    // The Rect only carries the numbers in their order: its width is the right side, its height
    // the top.
    insets = {sides.x, sides.y, sides.width, sides.height};
    return true;
}

std::string FormatText(const Insets& insets) {
    return FormatText(Rect{insets.left, insets.bottom, insets.right, insets.top});
}

} // namespace orbrush
