#include <cstdlib>

/// The tests' players live where clocks show UTC, wherever the tests run. Set before anything reads the time.
[[maybe_unused]] static const int PLACE = setenv("TZ", "UTC0", 1);
