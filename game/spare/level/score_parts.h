#pragma once

#include "engine/object/object.h"

namespace orbrush {

class Text;

/// Puts three lines where the stars stand.
class ScoreBarLinesHandler final : public Component {
public:
    Ref<Object> line1, line2, line3, star1, star2, star3;
    void OnStarted() override;
    static void Describe(Members& members);
};

/// Shows another text, as it stands when this one first appears.
class BubbleCountUpdater final : public Component {
public:
    Ref<Text> countText, txtRemainingBubble;
    void OnStarted() override;
    static void Describe(Members& members);
};

} // namespace orbrush
