#pragma once

#include <charconv>
#include <cstddef>
#include <string_view>

namespace orbrush {

inline bool IsFieldSeparator(char c) {
    return c == ' ' || c == '\t' || c == ',';
}

/// Calls use(line, lineNumber) for every line that is not empty. Lines end at CR, LF or both;
/// the number is the one an editor shows.
template <typename Use> void ForEachLine(std::string_view text, Use use) {
    int lineNumber = 1;
    for (size_t at = 0; at < text.size(); ++lineNumber) {
        size_t end = text.find_first_of("\r\n", at);
        if (end == std::string_view::npos)
            end = text.size();
        if (end > at)
            use(text.substr(at, end - at), lineNumber);
        at = end + (text.substr(end, 2) == "\r\n" ? 2 : 1);
    }
}

/// Calls use(field) for every field of a line; several separators in a row count as one.
template <typename Use> void ForEachField(std::string_view line, Use use) {
    for (size_t at = 0; at < line.size();) {
        size_t end = at;
        while (end < line.size() && !IsFieldSeparator(line[end]))
            ++end;
        if (end > at)
            use(line.substr(at, end - at));
        at = end + 1;
    }
}

/// What isn't such a file at all has thousands of faults, and the makers are told of each that is logged.
constexpr size_t MOST_FAULTS_LOGGED = 5;

/// The whole field must be a decimal number.
inline bool ReadWhole(std::string_view field, int& value) {
    auto [last, error] = std::from_chars(field.data(), field.data() + field.size(), value);
    return error == std::errc() && last == field.data() + field.size();
}

} // namespace orbrush
