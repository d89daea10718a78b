#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace orbrush {

/// The form of a text that goes with a number: of "день|дня|дней" the second one for 3. A text that is the
/// same for all numbers needs no forms. Else they are for
///     Russian     1, 21, 31 ... | 2 to 4, 22 to 24 ... | all others
///     Czech       1 | 2 to 4 | all others
///     Arabic      3 to 10 | 11 to 99 | all others; so again in each hundred
///     all others  1 | all others
std::string FormFor(int64_t count, std::string_view forms, std::string_view language);

} // namespace orbrush
