#include "engine/json/outside.h"

#include "engine/json/reader.h"

namespace orbrush {

Json ParseOutsideJson(std::string_view text) {
    constexpr size_t DEEPEST = 20;
    return ReadJsonText(text, DEEPEST, false);
}

} // namespace orbrush
