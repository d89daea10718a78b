#pragma once

#include "engine/object/object.h"

#include <vector>

namespace orbrush {

class SpriteRenderer;

/// What lives in a world of the map, and what passes close to the eye. How a thing moves goes by its name:
/// Sheep, Smoke, Cloud ... Only what the camera sees is moved.
class MapLife final : public Component {
public:
    std::vector<Ref<Object>> life;
    Ref<Object> near;

    void OnStarted() override;
    void OnLateStep() override;
    static void Describe(Members& members);

    /// Where a thing is at a moment, as a change from its place.
    struct Pose {
        Vec2 shift;
        float angle = 0;
        Vec2 scale{1, 1};
        float alpha = 1;
    };
    using Motion = Pose (*)(float time);

private:
    struct Thing {
        Ref<Object> object;
        Ref<SpriteRenderer> renderer;
        Motion motion;
        Vec3 place, scale;
        float lead; // seconds, so that no two do the same
    };
    void Collect(const Object& group);

    std::vector<Thing> things;
};

} // namespace orbrush
