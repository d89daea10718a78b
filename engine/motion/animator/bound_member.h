#pragma once

#include "engine/motion/animator/clip.h"
#include "engine/object/object.h"
#include "engine/reflect/type.h"

namespace orbrush {

/// A member of a component, or whether an object is active, as a clip changes it over time.
class BoundMember {
public:
    /// Throws, telling what is wrong, when there is no such thing below the root.
    BoundMember(Object& root, const Clip::MemberTrack& track);
    void Apply(float time);
    void Restart() { shown = -1; }

private:
    enum Way { Active, Alpha, Number, Tint, Steps };
    void FindMember(const std::string& name);
    void ReadSteps(std::string_view text);

    Way way = Steps;
    Ref<Object> object;
    Ref<Component> component;
    const Member* member = nullptr;
    Curve curve;
    Gradient gradient;
    std::vector<std::pair<float, std::string>> steps;
    int shown = -1; // of the steps
};

} // namespace orbrush
