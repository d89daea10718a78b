#pragma once

#include "engine/reflect/describe.h"

namespace orbrush {

/// The seasons that the game dresses up for.
enum class ThemeCode { Regular, Christmas, Valentines, Halloween, Easter };

inline EnumNames NamesOf(ThemeCode) {
    return {{"Regular", 0}, {"Christmas", 1}, {"Valentines", 2}, {"Halloween", 3}, {"Easter", 4}};
}

} // namespace orbrush
