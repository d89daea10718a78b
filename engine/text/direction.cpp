#include "engine/text/direction.h"

#include <glib.h>

namespace orbrush {

std::optional<bool> ReadsRightToLeft(std::string_view text) {
    while (!text.empty()) {
        const gunichar letter = g_utf8_get_char_validated(text.data(), gssize(text.size()));
        if (!g_unichar_validate(letter))
            return {};
        if (g_unichar_isalpha(letter)) {
            const GUnicodeScript script = g_unichar_get_script(letter);
            return script == G_UNICODE_SCRIPT_ARABIC || script == G_UNICODE_SCRIPT_HEBREW;
        }
        text.remove_prefix(size_t(g_unichar_to_utf8(letter, nullptr)));
    }
    return {};
}

} // namespace orbrush
