/*
 * Colours the map by blending two neighbouring lookup textures according to the height that
 * LevelSelectController reports, and turns the sky with it. In the level scene OnEnabled only
 * shows the stored pair; elsewhere it follows TouchScroller::onMove, and SaveData stores index and
 * blend when PreLevelPopUp::onPlay fires, so that the level can take them up.
 */
#include "game/map/parallax_controller.h"

#include "engine/draw/camera.h"
#include "game/core/store/json_convert.h"
#include "game/level/opening/pre_level_popup.h"
#include "game/map/level_select_controller.h"
#include "game/services/constants.h"
#include "game/ui/touch/touch_scroller.h"

#include <cmath>

namespace orbrush {
namespace {
const ComponentName<ParallaxController> PARALLAX_CONTROLLER("ParallaxController");
constexpr float HEIGHT_PER_LIGHT = 80; // after so much for each of them, they begin anew
} // namespace

void ParallaxData::Describe(Members& members) {
    members.Add("blendValue", &ParallaxData::blendValue);
    members.Add("index", &ParallaxData::index);
}

void ParallaxController::Describe(Members& members) {
    Component::Describe(members);
    members.Add("colorGradingEffect", &ParallaxController::colorGradingEffect).Required();
    ORBRUSH_MEMBERS(members, ParallaxController, lutTextures, skyGO);
}

void ParallaxController::OnEnabled() {
    if (App().world.ActiveScene().buildIndex == Constants::Levels::GAME) {
        const auto data = ZibJsonConvert::DeserializeObscuredPrefs<ParallaxData>(PC_DATA);
        return Show(data.index, data.blendValue);
    }
    TouchScroller::onMove.Add(this, &ParallaxController::OnMove);
    PreLevelPopUp::onPlay.Add(this, &ParallaxController::SaveData);
}

void ParallaxController::OnDisabled() {
    TouchScroller::onMove.Remove(this, &ParallaxController::OnMove);
    PreLevelPopUp::onPlay.Remove(this, &ParallaxController::SaveData);
}

void ParallaxController::Show(int newIndex, float blend) {
    if (lutTextures.empty())
        return;
    index = newIndex;
    // index may exceed the list, so both lookups wrap: with three textures, index 2 blends the
    // third into the first.
    colorGradingEffect->lookup = lutTextures[size_t(index) % lutTextures.size()];
    colorGradingEffect->blendLookup = lutTextures[size_t(index + 1) % lutTextures.size()];
    colorGradingEffect->blend = blend;
}

void ParallaxController::OnMove(float) {
    if (!LevelSelectController::HasInstance())
        return;
    const float height = LevelSelectController::Instance()->Height();
    // At height 0 or below, and without textures, the present light stays.
    if (height <= 0 || lutTextures.empty())
        return;
    const int step = int(std::fmod(height, HEIGHT_PER_LIGHT * float(lutTextures.size())) / maxTrasitionValue);
    // With three textures, height 45 gives step 1 and blend 0.5, halfway between the second and
    // the third.
    const float blend = std::fmod(height, maxTrasitionValue) / maxTrasitionValue;
    Show(step, blend == 0 && step > 0 && height < lastPosition ? 1 : blend);
    UpdateSkyRotation(height);
    lastPosition = height;
}

void ParallaxController::SaveData() {
    ZibJsonConvert::SerializeObscuredPrefs(PC_DATA, ParallaxData{colorGradingEffect->blend, index});
}

void ParallaxController::UpdateSkyRotation(float value) {
    if (!skyGO)
        return;
    Vec3 angles = skyGO->LocalAngles();
    // Falls from 90 towards -90 over 180 units of height, then starts again at 90; height 200
    // gives 70.
    angles.z = 90 - std::fmod(value, 180.0f);
    skyGO->SetLocalAngles(angles);
}

} // namespace orbrush
