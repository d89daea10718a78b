#pragma once

#include "engine/base/vector.h"
#include "engine/motion/curve.h"

#include <array>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

/// What of a bone can be moved; all as a change from how it lies at rest. Stretch makes it higher and, as if
/// it kept its volume, narrower. Front lifts its picture above those of a lower value.
enum class BoneValue : unsigned char { X, Y, Angle, ScaleX, ScaleY, Stretch, Alpha, Front };
constexpr int BONE_VALUES = 8;

/// A joint with what hangs on it, and the part of the figure that is shown there.
struct Bone {
    std::string name;
    int parent = -1;
    Vec2 joint;          // at rest, from the point on which the figure stands, y upwards
    std::string picture; // shown when no look decides; may be none
    bool firm = false;   // its stretching moves the joints on it, but doesn't deform what hangs there
    float sway = 0;      // how much it lags behind when what carries it moves; 0 is not at all
    float stiffness = 90, damping = 9; // of the swaying
};

/// Parts that change together, as the eyes do: each state says what its bones show.
struct Look {
    struct State {
        std::string name;
        std::vector<std::pair<int, std::string>> pictures; // the bones of other states show nothing
    };
    std::string name;
    std::vector<State> states;                  // the first is how it is at rest
    std::vector<int> bones;                     // of all states
    int FindState(std::string_view name) const; // -1: none
};

struct BonePose {
    std::array<float, BONE_VALUES> values{0, 0, 0, 1, 1, 1, 1, 0};
    float& operator[](BoneValue value) { return values[size_t(value)]; }
    float operator[](BoneValue value) const { return values[size_t(value)]; }
};

/// How a figure holds itself: each bone, and the state of each look.
struct Pose {
    std::vector<BonePose> bones;
    std::vector<int> looks;
};

/// A pose between two others. Looks change in the middle.
void Mix(const Pose& from, const Pose& to, float part, Pose& result);

/// A movement of all bones of a rig.
struct Animation {
    struct Track {
        int bone;
        BoneValue value;
        Curve curve;
    };
    struct LookTrack {
        int look;
        std::vector<std::pair<float, int>> states; // from a time on
    };
    struct Notice {
        float time;
        std::string name;
    };

    std::string name;
    float length = 0;
    std::vector<Track> tracks;
    std::vector<LookTrack> looks;
    std::vector<Notice> notices; // in order

    /// Sets a pose to a time of the animation. What it doesn't move stays at rest.
    void Apply(float time, Pose& pose) const;
};

/// The bones and movements that many figures share. Read from resources/skeletons/<name>/.
class Rig {
public:
    std::string name;
    std::vector<Bone> bones; // in drawing order, the hindmost first
    std::vector<Look> looks;
    std::map<std::string, Animation, std::less<>> animations;
    Rect frame; // what a figure fills at rest

    int FindBone(std::string_view name) const; // -1: none
    int FindLook(std::string_view name) const;
    const Animation* FindAnimation(std::string_view name) const; // null: none
    /// All bones, each after its parent.
    const std::vector<int>& Order() const { return order; }
    void MakeOrder();
    Pose Rest() const;

private:
    std::vector<int> order;
};

} // namespace orbrush
