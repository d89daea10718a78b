#pragma once

#include "engine/draw/picture.h"
#include "engine/motion/tween.h"

#include <vector>

namespace orbrush {

class SpriteRenderer;

/// Springs up beside somebody for a moment, with a sign of how he feels.
class SpeechBubble : public Component {
public:
    static constexpr float VISIBLE_DELAY = 1.2f;
    std::vector<Picture> emotesSprites; // one of them is picked
    Ref<SpriteRenderer> emoteRenderer;

    void Show();
    void Hide();
    void OnDisabled() override { closing.Cancel(); }
    static void Describe(Members& members);

private:
    TweenHandle closing;
};

} // namespace orbrush
