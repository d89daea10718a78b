#pragma once

#include "engine/base/vector.h"

#include <map>

union SDL_Event;

namespace orbrush {

class Input;

/// Reports to the game's input what happens in its window. The mouse is the first finger.
class WindowInput {
public:
    explicit WindowInput(Input& input) : input(input) {}

    /// Where the game's picture stands in the window, in the window's units from its upper left corner.
    void SetPicture(Rect inWindow, Vec2 pictureSize, Vec2 windowSize);
    /// False when the event is none of the player's.
    bool Handle(const SDL_Event& event);

private:
    Vec2 ToPicture(float x, float y) const;
    int FingerOf(long long device); // the lowest free number for a new one

    Input& input;
    Rect area{0, 0, 1, 1};
    Vec2 picture{1, 1}, window{1, 1};
    std::map<long long, int> fingers;
    bool buttonDown = false;
};

} // namespace orbrush
