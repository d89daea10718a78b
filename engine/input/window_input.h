#pragma once

#include "engine/base/vector.h"

#include <functional>
#include <map>

union SDL_Event;

namespace orbrush {

class Input;

/// Reports to the game's input what happens in its window. The mouse is the first finger.
class WindowInput {
public:
    /// `toPicture` leads from a place in the window, from its upper left corner, to the picture's pixels from
    /// its lower left one.
    WindowInput(Input& input, std::function<Vec2(Vec2)> toPicture)
        : input(input), toPicture(std::move(toPicture)) {}

    /// False when the event is none of the player's.
    bool Handle(const SDL_Event& event);

private:
    int FingerOf(long long device); // the lowest free number for a new one

    Input& input;
    std::function<Vec2(Vec2)> toPicture;
    std::map<long long, int> fingers;
    bool buttonDown = false;
};

} // namespace orbrush
