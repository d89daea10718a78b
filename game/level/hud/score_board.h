#pragma once

#include "engine/draw/picture.h"
#include "engine/object/object.h"
#include "game/core/updater.h"

#include <array>
#include <vector>

namespace orbrush {

class Image;
class ProgressBar_Controller;
class Text;

/// The score of a level: a number, and a bar that fills up to the third star's score, with the three stars on
/// it. Whoever runs the level keeps `currentScore` up to date.
class GameplayScoreBoard final : public ZibUpdater {
public:
    static constexpr float STAR_X_POS_END = 412;
    static constexpr float STAR_WIDTH = 46;
    static constexpr float STAR_LOWERED = -3.7f; // until it is reached

    std::array<int, 3> starTargets{1, 2, 3};
    int currentScore = 0;

    // --- Set in the scene
    Ref<Text> scoreText;
    std::vector<Ref<Image>> StarTargetFlags; // one for each star
    std::vector<Ref<Object>> StarFill;
    Picture fillStar, emptyStar;
    Ref<ProgressBar_Controller> progressBar;

    /// For a new level, or a new board of the same one.
    void Initialize(const std::array<int, 3>& newStarTargets, int newScore);
    bool IsUnlocked(int star) const { return starsUnlocked[size_t(star)]; }

    GameplayScoreBoard() { SetUpdateConfig(0.05f, true); }
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    void PlaceStars();
    float PartOf(int score) const;
    void Light(size_t star, bool withAnimation);

    int prevScore = -1;
    std::array<float, 3> starPlaces{}; // on the bar
    std::array<bool, 3> starsUnlocked{};
};

} // namespace orbrush
