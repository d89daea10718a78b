#include "engine/input/input.h"

#include "engine/app/clock.h"

#include <SDL.h>

#include <algorithm>

namespace orbrush {
namespace {

constexpr double TAP_GAP = 0.3;    // seconds between taps that count as one double tap
constexpr float TAP_DISTANCE = 40; // pixels

} // namespace

const Touch* Input::FindTouch(int finger) const {
    auto found =
        std::find_if(touches.begin(), touches.end(), [&](auto& touch) { return touch.finger == finger; });
    return found == touches.end() ? nullptr : &*found;
}

// --- What comes in

void Input::TouchDown(int finger, Vec2 position) {
    waiting.push_back({Kind::Down, finger, position});
}
void Input::TouchMove(int finger, Vec2 position) {
    waiting.push_back({Kind::Move, finger, position});
}
void Input::TouchUp(int finger, Vec2 position) {
    waiting.push_back({Kind::Up, finger, position});
}
void Input::MouseMove(Vec2 position) {
    waiting.push_back({Kind::Mouse, 0, position});
}
void Input::TurnWheel(Vec2 notches) {
    waiting.push_back({Kind::Wheel, 0, notches});
}
void Input::KeyDown(Key key, bool shift, bool control) {
    waiting.push_back({Kind::KeyDown, 0, {}, {key, shift, control}});
}
void Input::KeyUp(Key key) {
    waiting.push_back({Kind::KeyUp, 0, {}, {key}});
}
void Input::TypeText(std::string text) {
    waiting.push_back({Kind::Text, 0, {}, {Key::None, false, false, std::move(text)}});
}

void Input::CancelAll() {
    waiting.clear();
    for (const Touch& touch : touches)
        if (touch.IsDown())
            waiting.push_back({Kind::Cancel, touch.finger, touch.position});
    held.reset();
    taken.reset();
}

// --- Step by step

void Input::Step() {
    std::erase_if(touches, [](const Touch& touch) { return !touch.IsDown(); });
    for (Touch& touch : touches) {
        touch.phase = TouchPhase::Stationary;
        touch.delta = {};
    }
    pressed.reset();
    released.reset();
    strokes.clear();
    wheel = {};

    size_t share = (waiting.size() + size_t(stepsAhead) - 1) / size_t(stepsAhead);
    stepsAhead = std::max(1, stepsAhead - 1);
    for (; share > 0 && Take(waiting.front()); --share)
        waiting.pop_front();
}

/// False when it has to wait for the next step.
bool Input::Take(const Report& report) {
    switch (report.kind) {
    case Kind::Mouse:
        mouse = report.position;
        return true;
    case Kind::Wheel:
        wheel += report.position;
        return true;
    case Kind::Text:
        strokes.push_back(report.stroke);
        return true;
    case Kind::KeyDown:
    case Kind::KeyUp:
        return TakeKey(report);
    default:
        return TakeTouch(report);
    }
}

bool Input::TakeTouch(const Report& report) {
    Touch* touch = const_cast<Touch*>(FindTouch(report.finger));
    if (report.kind == Kind::Down) {
        if (touch && !touch->IsDown())
            return false;
        if (!touch && (multiTouch || touches.empty()))
            Begin(report.finger, report.position);
        return true;
    }
    if (!touch || !touch->IsDown())
        return true; // one that was never let in
    if (report.kind == Kind::Move) {
        if (touch->phase == TouchPhase::Began)
            return false;
        const Vec2 distance = report.position - touch->position;
        if (distance == Vec2())
            return true;
        touch->phase = TouchPhase::Moved;
        touch->delta += distance;
        touch->position = report.position;
        return true;
    }
    if (touch->phase != TouchPhase::Stationary)
        return false;
    touch->phase = report.kind == Kind::Up ? TouchPhase::Ended : TouchPhase::Cancelled;
    touch->delta = report.position - touch->position;
    touch->position = report.position;
    return true;
}

void Input::Begin(int finger, Vec2 position) {
    const bool again = clock.realTime - lastTapTime < TAP_GAP && (position - lastTap).Length() < TAP_DISTANCE;
    taps = again && lastTapTime >= 0 ? taps + 1 : 1;
    lastTap = position;
    lastTapTime = clock.realTime;
    touches.push_back({finger, position, {}, TouchPhase::Began, taps});
    mouse.reset();
}

bool Input::TakeKey(const Report& report) {
    const size_t key = size_t(report.stroke.key);
    if (report.kind == Kind::KeyDown) {
        if (released[key])
            return false;
        pressed[key] = pressed[key] || !held[key]; // a held key repeats its stroke, it isn't pressed anew
        held[key] = true;
        strokes.push_back(report.stroke);
        return true;
    }
    if (pressed[key])
        return false;
    held[key] = taken[key] = false;
    released[key] = true;
    return true;
}

// --- Clipboard

std::string Input::Clipboard() const {
    if (!SDL_WasInit(SDL_INIT_VIDEO))
        return clipboard;
    char* text = SDL_GetClipboardText();
    std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}

void Input::SetClipboard(const std::string& text) {
    clipboard = text;
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_SetClipboardText(text.c_str());
}

} // namespace orbrush
