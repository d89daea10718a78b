#include "service/wire/public_text.h"

namespace orbrush::service {

std::string PublicText(const std::string& utf8, size_t mostLetters) {
    std::string text;
    size_t letters = 0;
    for (const char part : utf8) {
        const auto byte = static_cast<unsigned char>(part);
        const bool goesOn = (byte & 0xC0) == 0x80; // the letter before it
        if (byte < ' ' || byte == 0x7F)
            continue;
        if (!goesOn && ++letters > mostLetters)
            break;
        text += part;
    }
    return text;
}

} // namespace orbrush::service
