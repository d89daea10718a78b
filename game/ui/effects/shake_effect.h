#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"

#include <utility>
#include <vector>

namespace orbrush {

/// Shakes things around their parent's middle, where they should stand: the whole screen when something
/// bursts.
class ShakeEffect final : public Component {
public:
    float duration = 0.3f;  // seconds
    float magnitude = 0.1f; // in units of the things' parents
    std::vector<Ref<Object>> shakeObj;

    /// Does nothing while it still shakes.
    void Shake();
    Routine Shake(std::vector<Ref<Object>> gos, float seconds, float mag);
    bool IsShaking() const { return shaking; }

    void OnDisabled() override { PutBack(); }
    static void Describe(Members& members);

private:
    void PutBack();
    void ShakePlain() { Shake(); }

    std::vector<std::pair<Ref<Object>, Vec3>> places; // where they stood
    bool shaking = false;
};

} // namespace orbrush
