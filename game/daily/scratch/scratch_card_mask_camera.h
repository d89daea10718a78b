#pragma once

#include "engine/object/notice.h"
#include "engine/object/object.h"
#include "game/daily/scratch/scratch_mask.h"

#include <functional>
#include <optional>

namespace orbrush {

class Image;
class Particles;
class ZibAudioSource;

/// A cover that the finger scratches off. It tells of each stroke, and every now and then how much is gone.
class ScratchCardMaskCamera final : public Component {
public:
    static constexpr Notice<bool> onScratch; // a stroke goes on, or has ended
    static constexpr Notice<float> onPercentageUpade;

    // --- Set in the template
    Ref<Image> frontSprite;
    Picture EraserMaterial; // the brush's shape: ScratchMask::IMAGE_SIZE is as large as the cover
    Ref<ZibAudioSource> rubbing;
    Ref<Particles> crumbs;
    float timeForCheckPercentage = 2; // seconds between two measurements of a stroke

    /// Asks for the share that is gone. It comes when this step's scratches are in.
    void GetPercent(std::function<void(float)> callback);
    void EnableGetPercent() { isPercentWanted = true; }
    /// No more scratching; what is left of the cover goes.
    void CompleteScratch();

    void OnStarted() override;
    void OnFixedStep() override;
    void OnLateStep() override;
    static void Describe(Members& members);

private:
    std::optional<Vec2> PlaceOnCover(Vec2 pixels) const;
    void Scratch(std::optional<Vec2> place);

    std::optional<ScratchMask> mask;
    std::optional<Vec2> lastPlace, newHolePosition; // shares of the cover
    bool isMaskingRequired = true, isPercentWanted = false, isStroke = false;
    std::function<void(float)> percentCallback;
    double lastTimeCheckedPercentage = 0;
};

} // namespace orbrush
