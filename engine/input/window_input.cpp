/*
 * Translates SDL's window events into calls on the game's input, with places turned into picture
 * pixels on the way. Two things are remembered between events: which small number each SDL finger
 * id has, from its first event until it lifts, and whether the left mouse button is down. The
 * second decides if mouse motion is a drag of finger 0 or a mere hover. Events that are passed
 * over return false and change nothing.
 */
#include "engine/input/window_input.h"

#include "engine/input/input.h"

#include <SDL.h>

#include <algorithm>

namespace orbrush {
namespace {

// A key without a case becomes None, which makes Handle return false for it.
Key KeyOf(SDL_Keycode code) {
    switch (code) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK:
        return Key::Escape;
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
        return Key::Enter;
    case SDLK_TAB:
        return Key::Tab;
    case SDLK_BACKSPACE:
        return Key::Backspace;
    case SDLK_DELETE:
        return Key::Delete;
    case SDLK_LEFT:
        return Key::Left;
    case SDLK_RIGHT:
        return Key::Right;
    case SDLK_UP:
        return Key::Up;
    case SDLK_DOWN:
        return Key::Down;
    case SDLK_HOME:
        return Key::Home;
    case SDLK_END:
        return Key::End;
    case SDLK_a:
        return Key::A;
    case SDLK_c:
        return Key::C;
    case SDLK_v:
        return Key::V;
    case SDLK_x:
        return Key::X;
    default:
        return Key::None;
    }
}

/// Fingers are told in shares of the window.
Vec2 SizeOf(Uint32 windowId) {
    // An id that finds no window leaves the size at 1 by 1, so the shares of a finger go on
    // unscaled.
    int width = 1, height = 1;
    if (SDL_Window* window = SDL_GetWindowFromID(windowId))
        SDL_GetWindowSize(window, &width, &height);
    return {float(width), float(height)};
}

} // namespace

// A finger keeps its number as long as its id is in the map. The search takes the lowest gap: with
// 0 and 2 in use, a new finger gets 1.
int WindowInput::FingerOf(long long device) {
    auto known = fingers.find(device);
    if (known != fingers.end())
        return known->second;
    int free = 0;
    while (std::any_of(fingers.begin(), fingers.end(), [&](auto& finger) { return finger.second == free; }))
        ++free;
    return fingers[device] = free;
}

bool WindowInput::Handle(const SDL_Event& event) {
    switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: {
        if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT)
            return false; // SDL reports each finger a second time, as a mouse
        const Vec2 place = toPicture({float(event.button.x), float(event.button.y)});
        buttonDown = event.type == SDL_MOUSEBUTTONDOWN;
        SDL_CaptureMouse(buttonDown ? SDL_TRUE : SDL_FALSE); // a drag may leave the window
        buttonDown ? input.TouchDown(0, place) : input.TouchUp(0, place);
        return true;
    }
    case SDL_MOUSEMOTION: {
        if (event.motion.which == SDL_TOUCH_MOUSEID)
            return false;
        const Vec2 place = toPicture({float(event.motion.x), float(event.motion.y)});
        // Only a held button makes motion a touch; otherwise just the pointer moves.
        buttonDown ? input.TouchMove(0, place) : input.MouseMove(place);
        return true;
    }
    case SDL_MOUSEWHEEL:
        if (!buttonDown) // after a click nobody knows where the mouse is until it moves
            input.MouseMove(toPicture({float(event.wheel.mouseX), float(event.wheel.mouseY)}));
        input.TurnWheel({event.wheel.preciseX, event.wheel.preciseY});
        return true;
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: {
        const int finger = FingerOf(event.tfinger.fingerId);
        // Finger places run from 0 to 1, but toPicture expects window units: an x of 0.5 in a
        // window 800 wide is 400 before the conversion.
        const Vec2 place = toPicture(Vec2{event.tfinger.x, event.tfinger.y} * SizeOf(event.tfinger.windowID));
        if (event.type == SDL_FINGERDOWN)
            input.TouchDown(finger, place);
        else if (event.type == SDL_FINGERMOTION)
            input.TouchMove(finger, place);
        else {
            input.TouchUp(finger, place);
            // Forgetting the id frees its number for the next finger. Otherwise the numbers would
            // climb with each touch that SDL gives a new id.
            fingers.erase(event.tfinger.fingerId);
        }
        return true;
    }
    case SDL_KEYDOWN:
    case SDL_KEYUP: {
        const Key key = KeyOf(event.key.keysym.sym);
        if (key == Key::None)
            return false;
        // Both masks cover the left and the right key.
        const bool shift = event.key.keysym.mod & KMOD_SHIFT, control = event.key.keysym.mod & KMOD_CTRL;
        event.type == SDL_KEYDOWN ? input.KeyDown(key, shift, control) : input.KeyUp(key);
        return true;
    }
    case SDL_TEXTINPUT:
        input.TypeText(event.text.text);
        return true;
    default:
        return false;
    }
}

} // namespace orbrush
