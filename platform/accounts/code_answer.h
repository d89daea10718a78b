#pragma once

#include <cstddef>

namespace orbrush {

/// Of a code that comes by mail, in digits.
constexpr size_t CODE_LENGTH = 6;

/// What became of a code that came by mail, or of the wish for one. The numbers are the service's own.
enum class CodeAnswer {
    Unreachable = -1,
    Done = 0,
    Wrong = 1,
    Enough = 6, // too many wrong ones, or too many letters
};

constexpr CodeAnswer ToCodeAnswer(int status) {
    using enum CodeAnswer;
    for (const CodeAnswer known : {Unreachable, Done, Enough})
        if (status == int(known))
            return known;
    return Wrong;
}

} // namespace orbrush
