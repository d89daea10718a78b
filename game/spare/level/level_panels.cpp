/*
 * Changes what stands around the board by way of the one GameSceneController: the layer of the
 * HUD, the counters and the gifts. It keeps nothing itself, and the controller must exist before
 * any of these calls.
 */
#include "game/spare/level/level_panels.h"

#include "engine/draw/canvas.h"
#include "engine/object/object.h"
#include "game/level/game_scene_controller.h"

namespace orbrush {

void LevelPanels::SetHudCanvasLayer(const std::string& sortingLayerName, int sortingOrder) {
    constexpr int USUAL_ORDER = 25;
    const GameSceneController& scene = *GameSceneController::Instance();
    std::string problem;
    ParseText(scene.hudCanvas->sortingLayer, sortingLayerName, problem);
    scene.hudCanvas->order = sortingOrder;
    if (!scene.levelUpButton)
        return;
    scene.levelUpButton->sortingLayer = scene.hudCanvas->sortingLayer;
    // The button lies above the HUD: at 27 for the usual 25, else one higher, as 31 for 30.
    scene.levelUpButton->order = sortingOrder + (sortingOrder == USUAL_ORDER ? 2 : 1);
}

void LevelPanels::EnableBirdCounter(bool enable) {
    GameSceneController::Instance()->birdCountObj->SetActive(enable);
}

void LevelPanels::EnableScoreBoard(bool enable) {
    GameSceneController::Instance()->scoreObj->SetActive(enable);
    // The bird counter goes along, so a caller who wants it otherwise must set it after this call.
    EnableBirdCounter(enable);
}

void LevelPanels::GiveGifts(const std::vector<GiftReward>& gifts) {
    GameSceneController& scene = *GameSceneController::Instance();
    if (scene.insideGift)
        scene.insideGift->SetActive(false);
    // Only the last gift is marked as such. An empty list gives nothing, though insideGift is
    // hidden all the same.
    for (size_t i = 0; i < gifts.size(); ++i)
        scene.GiveGift(gifts[i], i + 1 == gifts.size(), false);
}

} // namespace orbrush
