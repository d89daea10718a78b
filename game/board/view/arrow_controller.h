#pragma once

#include "engine/draw/graphic.h"
#include "engine/draw/picture.h"

#include <vector>

namespace orbrush {

class LevelPlay;

/// The aim: dots that march out of the cannon, off a wall and up to the first bubble in their way, in the
/// colour of the loaded one. Where it is told to, a mark stands in the very cell where the shot will land.
class ArrowController final : public Graphic {
public:
    static constexpr float AP_DELTA = 0.2f;      // from dot to dot
    static constexpr float AP_MOVE_TIME = 0.75f; // in which a dot comes to the next one's place
    static constexpr float AP_MIN_SCALE = 0.52f, AP_MAX_SCALE = 0.64f, AP_SCALE_TIME = 0.5f;
    static constexpr int MAX_ARROW_LENGTH = 30, MAX_EXTENDER_LENGTH = 25; // with the aim booster

    int lengthNormal = 40, lengthExtender = 40; // dots before and after a wall
    Picture landingMark, bombArea;

    /// The level outlives the aim, or Hide() is called first.
    void ShowAim(const LevelPlay& newPlay, float angle);
    void HideAim() { play = nullptr; }
    bool IsShown() const { return play != nullptr; }
    float Angle() const { return angle; }
    /// Marks the cell where the shot will land; a bomb is always marked, with what it reaches.
    void MarkLanding(bool on) { marksLanding = on; }

    /// Places of the dots now, from the cannon on.
    const std::vector<Vec2>& Dots() const { return dots; }

    ArrowController() { isHitTarget = false; }
    void OnStarted() override;
    void OnLateStep() override;
    void Draw(Painter& painter) override;
    Rect Bounds() const override { return {-20, -20, 40, 40}; }
    static void Describe(Members& members);

private:
    const Picture& DotOf(int bubbleId) const;
    void PlaceDots();
    void PredictLanding();

    const LevelPlay* play = nullptr;
    float angle = 90;
    bool marksLanding = false;
    std::vector<Vec2> dots;
    std::vector<Picture> dotPictures; // by colour - 1; the last one for boosters

    // The last prediction, and what it was made for.
    bool hasLanding = false;
    Vec2 landing;
    float predictedAngle = 0;
    int predictedShot = -1;
    Vec2 predictedBoard;
    size_t predictedBubbles = 0;
};

} // namespace orbrush
