#pragma once

#include "engine/motion/curve.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace orbrush {

/// What of an object's placement a clip can move: as a change from where it stands, so that one clip fits
/// many.
enum class PlaceValue : unsigned char { X, Y, Z, AngleX, AngleY, Angle, ScaleX, ScaleY };
constexpr int PLACE_VALUES = 8;
constexpr bool IsScale(int value) {
    return value >= int(PlaceValue::ScaleX);
}

/// A movement of an object and what is below it. How it is written stands in resources/animators/README.md.
struct Clip {
    struct PlaceTrack {
        std::string path;
        PlaceValue value;
        Curve curve;
    };
    /// Any described member, or "active", "alpha", "color", "sprite". What its text means, only the member
    /// knows.
    struct MemberTrack {
        std::string path, member, text, where; // `where` it stands in its file
    };
    struct Call {
        float time;
        std::string text, where;
    };

    std::string name;
    float length = 0;
    bool loop = false;
    float every = 0; // seconds between two moves, for what is large and slow; 0: in each step
    std::vector<PlaceTrack> places;
    std::vector<MemberTrack> members;
    std::vector<Call> calls; // in order
};

} // namespace orbrush
