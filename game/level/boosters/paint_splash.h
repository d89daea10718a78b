#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"
#include "game/board/bubble.h"
#include "game/core/asset_bundle_manager.h"

#include <vector>

namespace orbrush {

class PlaneTweener;
class TweenMe;

/// The paint booster: the player taps a bubble, then one of the bottles, and all bubbles of the first colour
/// that can be reached take that of the bottle.
class PaintSplash final : public Component {
public:
    static constexpr int COLORS = 6, OFFERED_BOTTLES = 3;
    static constexpr float TOUCH_REACH = 0.21f; // from a bubble's middle

    // --- Set in the scene
    Ref<PlaneTweener> mp_Popup;
    std::vector<Ref<Object>> mp_Bottles;        // by colour - 1
    std::vector<Ref<Object>> mp_BubblePointers; // at the board, at two bottles, at three
    std::vector<Ref<Object>> mp_Descriptions;   // what to do first, and then
    Ref<TweenMe> descriptionBase;
    Ref<Object> shade; // over the backdrop, under the board
    ObjectTemplate mp_paintDropTemplate;
    int mp_MaxDropCount = 50;
    float mp_targetEffectDelay = 0.1f;

    void ActivateSplashBoost();
    void SelectBubbleAt(Vec2 touch);
    void Set_PainterBucketID(int color);
    bool IsColorTrayActive() const { return isColorTrayActive; }

    void OnStep() override;
    static void Describe(Members& members);

private:
    void OpenTray();
    void OfferBottles();
    void ShowHint(size_t pointer, size_t description);
    Routine PaintBurstEffect();
    void PaintCannon();
    void Applied();

    std::vector<int> bubblesOfColor;
    bool isColorTrayActive = false;
    int selectedColor = 0, bucketColor = 0; // 0: none yet
};

} // namespace orbrush
