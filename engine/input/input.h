#pragma once

#include "engine/input/key.h"
#include "engine/input/touch.h"

#include <bitset>
#include <deque>
#include <optional>
#include <string>
#include <vector>

namespace orbrush {

struct Clock;

/// What the player does with fingers, mouse and keys.
///
/// The window, the driver and tests report it through the lower half of this class; it waits there until a
/// step takes it. A step sees at most one change of a finger or a key, so that a quick tap is always seen as
/// a touch that began and, a step later, ended.
class Input {
public:
    explicit Input(const Clock& clock) : clock(clock) {}

    const std::vector<Touch>& Touches() const { return touches; } // the first finger first
    const Touch* FindTouch(int finger) const;
    /// With it off, a second finger is not seen while the first one is down.
    void SetMultiTouch(bool on) { multiTouch = on; }

    bool IsHeld(Key key) const { return held[size_t(key)] && !taken[size_t(key)]; }
    bool WasPressed(Key key) const { return pressed[size_t(key)] && !taken[size_t(key)]; }
    /// Nobody else hears of it until it is let go and pressed again.
    void TakeAway(Key key) { taken[size_t(key)] = true; }
    const std::vector<KeyStroke>& Strokes() const { return strokes; }

    /// Where the mouse is, until a finger touches the screen.
    const std::optional<Vec2>& Mouse() const { return mouse; }
    Vec2 Wheel() const { return wheel; } // notches, away from the player is up

    /// How the device is held, in units of gravity. A desktop lies still.
    Vec3 acceleration;

    std::string Clipboard() const;
    void SetClipboard(const std::string& text);

    // --- What comes in
    void TouchDown(int finger, Vec2 position);
    void TouchMove(int finger, Vec2 position);
    void TouchUp(int finger, Vec2 position);
    void MouseMove(Vec2 position); // with no button down
    void TurnWheel(Vec2 notches);
    void KeyDown(Key key, bool shift = false, bool control = false);
    void KeyUp(Key key);
    void TypeText(std::string text);
    /// The window was left: what is down is cancelled, and what still waits is forgotten.
    void CancelAll();

    /// Slow drawing makes several steps follow each other: what has come in is then shared among them, so
    /// that a finger moves on in each.
    void ShareAmong(int steps) { stepsAhead = steps; }
    void Step();

private:
    enum class Kind { Down, Move, Up, Cancel, Mouse, Wheel, KeyDown, KeyUp, Text };
    struct Report {
        Kind kind;
        int finger = 0;
        Vec2 position; // or notches of the wheel
        KeyStroke stroke;
    };

    bool Take(const Report& report);
    bool TakeTouch(const Report& report);
    bool TakeKey(const Report& report);
    void Begin(int finger, Vec2 position);

    const Clock& clock;
    std::deque<Report> waiting;
    int stepsAhead = 1;

    std::vector<Touch> touches;
    bool multiTouch = true;
    Vec2 lastTap;
    double lastTapTime = -1;
    int taps = 0;

    std::bitset<KEY_COUNT> held, pressed, released, taken;
    std::vector<KeyStroke> strokes;
    std::optional<Vec2> mouse;
    Vec2 wheel;
    std::string clipboard; // where no window offers one
};

} // namespace orbrush
