#pragma once

#include "game/text/localization.h"

namespace orbrush {

/// A row of the text table as "{EN : Play} {FR : Jouer} ...", for logs.
inline std::string ToString(const LocalizationRow& row) {
    std::string all;
    for (int column = 0; column < LocalizationRow::Length; ++column)
        all += "{" + std::string(LANGUAGE_CODES[column]) + " : " + row[column] + "} ";
    return all;
}

} // namespace orbrush
