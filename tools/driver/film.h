#pragma once

#include "engine/base/vector.h"
#include "engine/draw/pixels.h"

#include <string>
#include <vector>

namespace orbrush {

/// Moments of what is played, side by side in one picture: the way to judge a movement.
class Film {
public:
    /// A part of the screen from 0 to 1, from the lower left, every so many steps.
    Film(std::string file, int every, Rect part) : file(std::move(file)), every(every), part(part) {}
    void Step();
    /// Writes the picture; false when it can't.
    bool End() const;

private:
    static constexpr int WIDTH = 2400, LONGEST_SIDE = 400;
    static constexpr size_t MOST_MOMENTS = 200;

    std::string file;
    int every;
    Rect part;
    long steps = 0;
    std::vector<Pixels> moments;
};

} // namespace orbrush
