#pragma once

#include "engine/draw/text.h"

#include <functional>
#include <string>
#include <vector>

namespace orbrush {

struct TextFault {
    Ref<Text> text;
    std::string problem; // "is cut", "runs into Card/Title" ...
};

/// What keeps a player from reading some texts, as they stand now. Of those that move, only whether they fit
/// their own place is told; of those that can't be seen, nothing.
std::vector<TextFault> JudgeTexts(const std::vector<Ref<Text>>& texts,
                                  const std::function<bool(const Text&)>& isAtRest);

} // namespace orbrush
