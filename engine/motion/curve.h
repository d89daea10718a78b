#pragma once

#include "engine/base/color.h"
#include "engine/base/vector.h"
#include "engine/motion/ease.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

/// A value over time: one of the usual eases, or one that was drawn by hand with keys. As a member of a
/// component it is written as
///
///     "out-back"             an ease; "in-back*0.3" with another overshoot
///     "0:0 0.6:1.2 1:1"      keys, time:value, with a smooth line through them, flat at its ends
///     "0:0 0.6:1:out-bounce" a stretch that comes to its key with an ease
///     "0:0:2 1:1:0:0"        with slopes: time:value:slope, or time:value:slope before:slope after
///
/// Before its first key and after its last it keeps their values. Keys at the same time make a step.
class Curve {
public:
    struct Key {
        float time = 0, value = 0;
        float slopeIn = 0, slopeOut = 0; // value per unit of time
        std::optional<Ease> ease = {};   // of the stretch before it, in place of the slopes
        bool operator==(const Key&) const = default;
    };

    Curve(Ease ease = Ease::Linear, float overshoot = 1) : ease(ease), overshoot(overshoot) {}
    explicit Curve(std::vector<Key> keys);
    static Curve Constant(float value) { return Curve({Key{0, value}}); }

    /// Runs smoothly from its end into its beginning, when both have one value: for what is played over and
    /// over.
    void Close();

    float At(float time) const;
    const std::vector<Key>& Keys() const { return keys; } // none for an ease
    bool operator==(const Curve&) const = default;

private:
    friend std::string FormatText(const Curve& curve);
    std::vector<Key> keys;
    Ease ease = Ease::Linear;
    float overshoot = 1;
};

bool ParseText(Curve& curve, std::string_view text, std::string& problem);
std::string FormatText(const Curve& curve);

/// A colour over time: "#FFCC00" or "0:#FFCC00 0.7:#FF8800 1:#FF880000".
class Gradient {
public:
    struct Stop {
        float time = 0;
        Color color;
        bool operator==(const Stop&) const = default;
    };

    Gradient(Color color = WHITE) : stops{{0, color}} {}
    explicit Gradient(std::vector<Stop> stops);

    Color At(float time) const;
    const std::vector<Stop>& Stops() const { return stops; }
    bool operator==(const Gradient&) const = default;

private:
    std::vector<Stop> stops;
};

bool ParseText(Gradient& gradient, std::string_view text, std::string& problem);
std::string FormatText(const Gradient& gradient);

} // namespace orbrush
