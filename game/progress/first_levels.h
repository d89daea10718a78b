#pragma once

#include <span>

namespace orbrush {

/// The first levels are lessons: their first cannon colours are chosen by hand.
inline std::span<const int> ScriptedColors(int level) {
    static constexpr int L1[] = {2, 5}, L2[] = {4, 6, 3}, L3[] = {4, 5, 1, 2, 4, 5}, L4[] = {4, 1, 5, 1},
                         L6[] = {1, 2, 3, 4, 1, 2, 3, 6}, L7[] = {3, 5, 2, 5, 3, 3},
                         L8[] = {4, 4, 1, 2, 1, 2, 4, 1, 5, 1}, L9[] = {4, 2, 3, 5},
                         L10[] = {5, 3, 6, 1, 6, 5, 1, 5, 1};
    switch (level) {
    case 1:
        return L1;
    case 2:
        return L2;
    case 3:
        return L3;
    case 4:
        return L4;
    case 6:
        return L6;
    case 7:
        return L7;
    case 8:
        return L8;
    case 9:
        return L9;
    case 10:
        return L10;
    default:
        return {};
    }
}

} // namespace orbrush
