#include "tools/driver/words.h"

#include "engine/base/text.h"
#include "tools/driver/script.h"

#include <algorithm>
#include <charconv>
#include <cstdio>

namespace orbrush {

Words::Words(std::string_view line) {
    while (!(line = Trim(line)).empty()) {
        size_t end = line[0] == '"' ? line.find('"', 1) : line.find(' ');
        if (end != line.npos && line[0] == '"')
            ++end;
        words.emplace_back(line.substr(0, end));
        line.remove_prefix(std::min(end, line.size()));
    }
}

std::string Words::Text() {
    if (!HasNext())
        throw ScriptFailure("something is missing at the end of the line");
    return words[next++];
}

double Words::Number() {
    const std::string word = Text();
    double number = 0;
    if (std::from_chars(word.data(), word.data() + word.size(), number).ptr != word.data() + word.size())
        throw ScriptFailure("\"" + word + "\" is no number");
    return number;
}

std::string Words::Rest() {
    std::string rest;
    while (HasNext())
        rest += (rest.empty() ? "" : " ") + Text();
    if (rest.size() > 1 && rest.front() == '"' && rest.find('"', 1) == rest.size() - 1)
        return rest.substr(1, rest.size() - 2);
    return rest;
}

std::optional<PictureSize> ReadSize(const std::string& text) {
    PictureSize size;
    const bool isRead = std::sscanf(text.c_str(), "%dx%d", &size.width, &size.height) == 2;
    return isRead && std::min(size.width, size.height) > 0 ? std::optional(size) : std::nullopt;
}

} // namespace orbrush
