#include "game/level/hud/text_effects.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<TextEffects> TEXT_EFFECTS("TextEffects");

constexpr rowIds PRAISES[] = {rowIds::ID_GOOD,  rowIds::ID_CUTE,    rowIds::ID_WONDERFUL,
                              rowIds::ID_GREAT, rowIds::ID_AWESOME, rowIds::ID_LOVABLE};

/// With its own way out, if it has one.
void Leave(const Ref<Object>& effect) {
    if (const Ref<TweenMe> tween = effect->Get<TweenMe>())
        tween->CloseDisable();
    else
        effect->SetActive(false);
}

} // namespace

void TextEffects::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, TextEffects, comboText, comboCountText, comboImage, comboSprites, comboMaterials,
                     comboGradients, comboEffect, winUIEffect, loseUIEffect, almostThereEffect, goTapToSkip);
}

void TextEffects::Combo(int counter) {
    constexpr float SHOWN = 2.8f;
    const DateTime now = App().DeviceTime();
    if (IsAlmostThereVisible() || (lastCombo != DateTime() && (now - lastCombo).TotalSeconds() <= COMBO_REST))
        return;
    lastCombo = now;
    comboCountText->Set("x" + std::to_string(counter));
    comboText->Set(TextStrings::Get(PRAISES[App().random.Range(0, int(std::size(PRAISES)))]));
    DrawStyle();
    comboEffect->SetActive(true);
    Tween(this).After(SHOWN, [this] { Leave(comboEffect); }).SetRealTime();
}

void TextEffects::DrawStyle() {
    const size_t style = size_t(App().random.Range(0, int(comboSprites.size())));
    comboImage->sprite = comboSprites[style];
    comboText->SetFontMaterial(comboMaterials.at(style));
    comboText->GetObject().Get<Text>()->OwnMaterial().fill = comboGradients.at(style);
}

void TextEffects::ShowAlmostThereText(Action onCompletion) {
    constexpr float SHOWN = 2.5f;
    almostThereEffect->SetActive(true);
    Delay(SHOWN, [this, onCompletion = std::move(onCompletion)] {
        if (almostThereEffect->IsActive())
            Leave(almostThereEffect);
        if (onCompletion)
            onCompletion();
    });
}

void TextEffects::Win(Action onCompletion) {
    ShowBanner(winUIEffect, 2.75f, std::move(onCompletion));
}
void TextEffects::GameOver(Action onCompletion) {
    ShowBanner(loseUIEffect, 2, std::move(onCompletion));
}

void TextEffects::ShowBanner(const Ref<Object>& banner, float seconds, Action onCompletion) {
    almostThereEffect->SetActive(false);
    banner->SetActive(true);
    Delay(seconds, [banner, onCompletion = std::move(onCompletion)] {
        banner->SetActive(false);
        if (onCompletion)
            onCompletion();
    });
}

} // namespace orbrush
