#pragma once

#include "engine/motion/animator/clip.h"
#include "engine/object/object.h"

#include <array>
#include <map>
#include <memory>

namespace orbrush {

class BoundMember;

/// Plays clips on an object and all below it. Where a thing stands without any clip is its rest; whoever else
/// places it meanwhile gives it a new one.
class ClipStage {
public:
    explicit ClipStage(Object& root);
    ~ClipStage();

    /// Starts a clip from its beginning; null is none. `blend` is how long things take to come over from
    /// where they are.
    void Play(std::shared_ptr<const Clip> clip, float blend = 0);
    /// Moves everything, then makes the calls that stand in the clip.
    void Step(float seconds);
    void ReturnToRest();

    bool IsOver() const { return !clip || (!clip->loop && time >= clip->length) || passes > 0; }

private:
    using Values = std::array<float, PLACE_VALUES>;
    struct Moved {
        Ref<Object> object;
        Values rest{}, written{}; // as the object has them
        Values change, from;      // of the clip
        bool isKnown = false;
    };
    struct Binding {
        std::vector<int> moved; // of each place track; -1: there is nothing at its path
        std::vector<BoundMember> members;
    };

    std::shared_ptr<Binding> BindingOf(const std::shared_ptr<const Clip>& wanted);
    int FindMoved(const std::string& path);
    void Apply();
    void Write(Moved& moved);
    void RunCalls(const std::vector<Clip::Call>& due);

    Ref<Object> root;
    std::shared_ptr<const Clip> clip;
    std::vector<Moved> allMoved;
    std::map<std::shared_ptr<const Clip>, std::shared_ptr<Binding>> bindings;
    float time = 0, told = -1;
    float blend = 0, blended = 0;
    int passes = 0;
};

} // namespace orbrush
