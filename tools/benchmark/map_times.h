#pragma once

namespace orbrush {

/// Milliseconds, but for the memory.
struct MapTimes {
    double opening;      // until the map can be seen and touched
    double frame;        // a step and a picture while the map is flicked along
    double slowestFrame; // of a hundred
    double worstFrame;
    double megabytes; // gained while scrolling for `minutes`
};
MapTimes TimeMap(int minutes);

} // namespace orbrush
