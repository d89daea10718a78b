#pragma once

#include "engine/object/component.h"
#include "engine/object/object.h"

#include <memory>

namespace orbrush {

class ArrowController;
class BonusBubbleEffect;
class BubbleBoardView;
class Canon;
class GameplayScoreBoard;
class LevelPlay;
class Text;
struct BoardEvent;

/// Any level to aim, shoot and score in, without all that surrounds it in the game: to try levels and
/// effects.
class Playground final : public Component {
public:
    int level = 1; // 0 has one of every kind

    void Next() { Open(level + 1); }
    void Previous() { Open(level > 0 ? level - 1 : 0); }
    void Restart() { Open(level); }
    void Open(int newLevel);
    void Back();
    /// Puts a booster or any other bubble into the cannon.
    void Load(int bubbleId);
    /// The background's creatures, and the bonus bird in any case.
    void CallCreatures();
    void AddShots();

    Playground();
    ~Playground() override;
    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    void ReadTouch();
    void OnBoardEvent(const BoardEvent& event);
    void Tell(const std::string& text);

    Ref<BubbleBoardView> view;
    Ref<ArrowController> arrow;
    Ref<Object> cannon;
    Ref<Canon> canon; // its barrel
    Ref<GameplayScoreBoard> scoreBoard;
    Ref<BonusBubbleEffect> bonusBubbleEffect;
    Ref<Text> levelText, shotsText, message;
    std::unique_ptr<LevelPlay> play;
    bool isAiming = false;
};

} // namespace orbrush
