#pragma once

#include "engine/motion/tween.h"
#include "engine/object/component.h"
#include "game/core/asset_bundle_manager.h"

#include <vector>

namespace orbrush {

class Image;
class ZibText;

/// A stall on the board. A tap has it tell what it brings.
class DiceRollBoardPanel final : public Component {
public:
    Ref<Image> picture;
    Ref<Object> highLightImage; // below it, while the pawn is there

    int index = 0;

    void OnClickPanel();
    void Highlight(bool on);
    static void Describe(Members& members);
};

/// The stalls around the green, in the order of the plan.
class DiceRollBoard final : public Component {
public:
    ObjectTemplate panel;
    Ref<Object> panels;
    Ref<Object> speechBubble, tail; // one for all: it stands at the stall that was tapped
    Ref<ZibText> speechText;

    Vec2 PlaceOf(int index) const;
    DiceRollBoardPanel& At(int index) const { return *mDiceRollBoardBasePanels.at(size_t(index)); }
    void ShowSpeechBubble(int index);
    void CloseSpeechBubble();
    /// Only what the player doesn't need now is told.
    bool canShowSpeechBubble = true;

    void OnCreated() override;
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    float InSight(float x) const;

    std::vector<Ref<DiceRollBoardPanel>> mDiceRollBoardBasePanels;
    TweenHandle bubble;
};

} // namespace orbrush
