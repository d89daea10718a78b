#include "engine/json/outside.h"

#include "engine/json/reader.h"

namespace orbrush {

Json ParseOutsideJson(std::string_view text) {
    // The scores of somebody who has won each level are a quarter of a million.
    constexpr JsonBounds BOUNDS{.deepest = 20, .mostValues = 300'000};
    return ReadJsonText(text, BOUNDS, false);
}

} // namespace orbrush
