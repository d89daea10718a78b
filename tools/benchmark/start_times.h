#pragma once

namespace orbrush {

struct StartTimes {
    double picture, play; // milliseconds until something is seen, and until Play can be pressed
};
/// As a player meets it: a picture after each step, and no more than 60 of them a second.
StartTimes TimeStart();

} // namespace orbrush
