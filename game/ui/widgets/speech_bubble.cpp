#include "game/ui/widgets/speech_bubble.h"

#include "engine/draw/sprite_renderer.h"
#include "engine/motion/curve.h"
#include "engine/object/component_type.h"
#include "game/core/random.h"

namespace orbrush {
namespace {
const ComponentName<SpeechBubble> SPEECH_BUBBLE("SpeechBubble");
constexpr float OPENING = 0.35f, CLOSING = 0.2f;
} // namespace

void SpeechBubble::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, SpeechBubble, emotesSprites, emoteRenderer);
}

void SpeechBubble::Show() {
    Object& object = GetObject();
    App().tweens.Cancel(object);
    object.SetActive(true);
    if (emoteRenderer && !emotesSprites.empty())
        emoteRenderer->sprite = ZibRandom::pickRandom(emotesSprites);
    object.SetLocalScale(0);
    Tween(this).Scale(1, OPENING).SetEase(Ease::OutBack);
    closing = Tween(this).After(VISIBLE_DELAY, [this] {
        Tween(this).Scale(0, CLOSING).SetEase(Ease::InBack).OnComplete([this] { Hide(); });
    });
}

void SpeechBubble::Hide() {
    App().tweens.Cancel(GetObject());
    GetObject().SetActive(false);
}

} // namespace orbrush
