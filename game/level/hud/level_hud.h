#pragma once

#include "engine/draw/picture.h"
#include "engine/object/object.h"

#include <string>
#include <vector>

namespace orbrush {

class ClipPlayer;
class GameplayScoreBoard;
class Image;
class SpriteRenderer;
class Text;
struct BoardEvent;

/// The numbers around a level: the score with its stars, what is to be freed or cleared, the shots that are
/// left, and which level it is.
class LevelHud final : public Component {
public:
    // --- Set in the scene
    Ref<GameplayScoreBoard> scoreBoard;
    Ref<Text> txtRescuedBirdCount;
    Ref<Image> target; // what the number beside it counts
    Picture birdTarget, bubbleTarget;
    Ref<ClipPlayer> rescuedBirdIcon; // wiggles with each one
    std::vector<Ref<Text>> txtLevelPopups;
    Ref<Text> txtRemainingBubble;
    Ref<SpriteRenderer> shotsPlate;
    Picture shotsPlateSprite, fewShotsPlateSprite;
    Ref<Object> InfiniteBalls;
    Ref<Object> fewShotsAlarm;

    /// The level's own numbers, before anything is played.
    void ShowLevel();
    /// Points that no bubble has brought.
    void AddScore(int points);
    int ShownScore() const;

    void OnStep() override;
    static void Describe(Members& members);

private:
    void OnBoardEvent(const BoardEvent& event);
    void ShowShots();
    void ShowTarget();

    int rescuedBirds = 0;
    int shownShots = -1, shownTarget = -1;
    bool showsFew = false;
};

} // namespace orbrush
