#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

namespace orbrush {

/// The place in the list of what has that name; -1 when nothing has.
template <class T> int FindNamed(const std::vector<T>& list, std::string_view name) {
    const auto found =
        std::find_if(list.begin(), list.end(), [&](const T& each) { return each.name == name; });
    return found == list.end() ? -1 : int(found - list.begin());
}

} // namespace orbrush
