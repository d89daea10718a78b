#pragma once

#include <deque>

namespace orbrush {

constexpr int REBOUND_LEVEL = 5; // teaches shots over the wall; a miss costs no bubble on the board

/// The first levels are lessons: their first cannon colours are chosen by hand.
inline std::deque<int> ScriptedColors(int level) {
    switch (level) {
    case 1: return {2, 5};
    case 2: return {4, 6, 3};
    case 3: return {4, 5, 1, 2, 4, 5};
    case 4: return {4, 1, 5, 1};
    case 6: return {1, 2, 3, 4, 1, 2, 3, 6};
    case 7: return {3, 5, 2, 5, 3, 3};
    case 8: return {4, 4, 1, 2, 1, 2, 4, 1, 5, 1};
    case 9: return {4, 2, 3, 5};
    case 10: return {5, 3, 6, 1, 6, 5, 1, 5, 1};
    default: return {};
    }
}

} // namespace orbrush
