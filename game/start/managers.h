#pragma once

#include <cstddef>

namespace orbrush {

/// The managers come into being in an order, each when its turn has come, and not when somebody first asks
/// for it: that is an error of the log. A new feature's manager gets its place in one of the two lists of
/// managers.cpp, below those that it asks for; that is all.
class StartManagers {
public:
    /// Those that all others lean on, at once.
    static void StartFirst();

    /// The others, a group in each frame, so that the loading bar moves on.
    static size_t GroupCount();
    static void StartGroup(size_t group);
};

} // namespace orbrush
