#pragma once

#include "engine/draw/material.h"
#include "engine/object/object.h"

#include <vector>

namespace orbrush {

class ColorGrading;

/// How far along its colours the map was when the player left it for a level.
struct ParallaxData {
    float blendValue = 0;
    int index = 0;
    static void Describe(Members& members);
};

/// Gives the map another light the higher one climbs, and the levels the light of where they lie.
class ParallaxController : public Component {
public:
    static constexpr const char* PC_DATA = "ParallaxController.Data";
    static constexpr float maxTrasitionValue = 30; // units of height from one light to the next

    Ref<ColorGrading> colorGradingEffect;
    std::vector<MaterialRef<Material>> lutTextures; // the lights, the lowest first; they come round again
    Ref<Object> skyGO;

    void OnMove(float position);
    void SaveData();
    void UpdateSkyRotation(float value);

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void Show(int newIndex, float blend);
    int index = 0;
    float lastPosition = 0;
};

} // namespace orbrush
