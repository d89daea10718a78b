#pragma once

#include "engine/draw/pixels.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

/// The words of a script's line, read one after the other; a quoted text is one word and keeps its quotes.
/// Throws a ScriptFailure when one is missing, or is no number where there has to be one.
class Words {
public:
    explicit Words(std::string_view line);

    bool HasNext() const { return next < words.size(); }
    std::string Text();
    double Number();
    double Number(double otherwise) { return HasNext() ? Number() : otherwise; }
    /// All that are left; without quotes, if they are one text.
    std::string Rest();

private:
    std::vector<std::string> words;
    size_t next = 0;
};

/// "720x1280"; nothing when it is written in another way.
std::optional<PictureSize> ReadSize(const std::string& text);

} // namespace orbrush
