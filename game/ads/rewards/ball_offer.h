#pragma once

#include "game/ui/input/button.h"

namespace orbrush {

class ZibText;

enum class PreLevelVariants {
    BUBBLE_STRAIGHT_TOP,
    BUBBLE_GIFTBOX_MIDDLE,
    BUBBLE_GIFTBOX_TOP,
    BUBBLE_GIFTBOX_PLATFORM,
    BUBBLE_GIFT_LETTER,
    BUBBLE_CURVE_TOP,
    BUBBLE_PLATFORM,
    BUBBLE_TREASURE,
    BUBBLE_TREASURE_BANNER
};
EnumNames NamesOf(PreLevelVariants);

/// More shots for a video, offered while the start signal is given. Its nine looks take turns: the templates
/// game/PrelevelBallReward_V1 to 9. It stands where the player has just pressed Play, and maybe still taps:
/// so it takes no tap before the screen was left alone for a moment.
class PreLevelBallReward final : public ZibButtonInteractable {
public:
    static constexpr const char* Pre_Level_Index_Key = "preLevelVariationIndex"; // the next look
    static constexpr int variationCount = 9;
    static constexpr float SECONDS = 3; // that it stands
    static constexpr float REST = 1;    // seconds without a touch, then it can be taken

    PreLevelVariants pre_level_video_id{};
    Ref<ZibText> NumberOfBallsReward;

    static void JoinLevels();
    void OnClick() override;
    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    static bool CanShow();
    static void Offer(float& seconds);
    void Hide();

    double lastTouch = 0;
    bool isResting = true;
};

} // namespace orbrush
