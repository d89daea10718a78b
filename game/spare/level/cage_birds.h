#pragma once

#include "engine/object/object.h"

#include <string>
#include <vector>

namespace orbrush {

class Animator;
class BabyBirdItem;

/// The bird in a cage, by the colour of the bubble around it. All begin to move at different times. In a
/// level BubbleHolder draws them, many at once.
class CageBirdStyleController final : public Component {
public:
    std::vector<std::string> animationName; // states, one for each colour; the last is for dragon levels
    Ref<Animator> animController;

    void InitializedCageBird(int bubbleColorId);
    void StartAnimation();

    void OnEnabled() override;
    static void Describe(Members& members);

private:
    int colorId = 0;
    bool isInitialized = false;
};

/// Names the animations of one kind of baby birds by who they are.
class BabyBirdThemeAnimator final : public Component {
public:
    Ref<BabyBirdItem> selectedBabyBird; // none: the purple one

    std::string GetThemeSuffix() const;
    static void Describe(Members& members);
};

} // namespace orbrush
