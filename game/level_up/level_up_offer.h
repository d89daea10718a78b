#pragma once

#include "engine/object/object.h"

namespace orbrush {

class LevelUpTutorial;
class TweenMe;

/// The rescue of a level that goes badly: once, the player gets power bubbles without end. Lights up when few
/// shots are left, and is gone for good when it was taken.
class LevelUpBoostVisibility final : public Component {
public:
    // --- Set in the template
    Ref<TweenMe> content;
    Ref<LevelUpTutorial> LevelHelpScreen;

    static void JoinLevels();
    /// Whether a player could still have it in this level.
    static bool IsFreeLevelUpLeft();

    void Show();
    void Hide();
    /// A third of the shots that the level began with is more than what is left.
    bool IsBallsBelowCertainLevel() const;

    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    bool canShowLevelUp = false; // the player has tried the level often enough
    int origBubble = 0;
    bool isBoosterActivated = false;
};

} // namespace orbrush
