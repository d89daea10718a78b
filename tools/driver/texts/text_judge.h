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

/// What keeps a player from reading the texts that can be seen on and below an object, as they stand now. Of texts that
/// move, only whether they fit their own place is told.
std::vector<TextFault> JudgeTexts(const Object& part, const std::function<bool(const Text&)>& isAtRest);

} // namespace orbrush
