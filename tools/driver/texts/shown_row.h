#pragma once

#include "engine/draw/text.h"
#include "game/text/localization.h"

#include <optional>
#include <string>
#include <vector>

namespace orbrush {

/// The row of the text table that a Text shows, with what stands around it and in its places, so that it can
/// be said in any language.
struct ShownRow {
    rowIds id{};
    std::vector<std::string> values; // of {0} and {1}, in English or as numbers
    std::string before, after;

    std::string Name() const;
    /// In the language that is the game's at the moment.
    std::string Say() const;
};

/// Only while the game speaks English. Nothing for names, numbers and other texts that no row tells.
std::optional<ShownRow> FindShownRow(const Text& text);

} // namespace orbrush
