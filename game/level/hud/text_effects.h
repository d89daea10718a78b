#pragma once

#include "engine/base/date_time.h"
#include "engine/draw/material.h"
#include "engine/object/object.h"

#include <functional>
#include <vector>

namespace orbrush {

class Image;
class ZibText;

/// The big words of a level: praise for a combo, "Almost there!", won, lost, and the hint that a tap skips
/// the end.
class TextEffects final : public Component {
public:
    using Action = std::function<void()>;
    static constexpr double COMBO_REST = 12; // seconds between two praises

    // --- Set in the scene
    Ref<ZibText> comboText, comboCountText;
    Ref<Image> comboImage;
    // The styles of a praise, one of which is drawn: its light, the edge of its letters and their colours.
    std::vector<Picture> comboSprites;
    std::vector<MaterialRef<TextMaterial>> comboMaterials;
    std::vector<TextFill> comboGradients;
    Ref<Object> comboEffect, winUIEffect, loseUIEffect, almostThereEffect, goTapToSkip;

    void Combo(int counter);
    bool IsComboEffectVisible() const { return comboEffect->IsActive(); }
    void ShowAlmostThereText(Action onCompletion = nullptr);
    bool IsAlmostThereVisible() const { return almostThereEffect->IsActive(); }
    void Win(Action onCompletion = nullptr);
    void GameOver(Action onCompletion = nullptr);
    void ShowTapToSkip() { goTapToSkip->SetActive(true); }
    void HideTapToSkip() { goTapToSkip->SetActive(false); }

    static void Describe(Members& members);

private:
    void DrawStyle();
    void ShowBanner(const Ref<Object>& banner, float seconds, Action onCompletion);
    DateTime lastCombo;
};

} // namespace orbrush
