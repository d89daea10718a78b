/*
 * Sets a text, plays its tween in, and after the given duration plays it out, runs the optional
 * callback and switches the tween's object off.
 */
#include "game/spare/ui/text/custom_text_effect.h"

#include "engine/object/component_type.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<CustomTextEffect> CUSTOM_TEXT_EFFECT("CustomTextEffect");
} // namespace

void CustomTextEffect::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, CustomTextEffect, text, tween);
}

void CustomTextEffect::Show(const std::string& newText, float duration, std::function<void()> callback) {
    text->Set(newText);
    tween->GetObject().SetActive(true);
    tween->Show();
    // Otherwise the delay left by an earlier Show would close this text before its own time.
    CancelDelays(); // of the text before
    Delay(duration, [this, callback = std::move(callback)] {
        tween->Close([this, callback] {
            if (callback)
                callback();
            tween->GetObject().SetActive(false);
        });
    });
}

} // namespace orbrush
