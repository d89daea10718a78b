#pragma once

#include "engine/object/object.h"
#include "engine/reflect/type.h"
#include "game/board/view/aim_way.h"
#include "game/core/singleton.h"

namespace orbrush {

class ArrowController;
class BubbleBoardView;

/// Feels its way along the aim, a small step in each frame, and marks where it meets the board. It is
/// switched off: the arrow's own mark flies the shot ahead by the very rules and is always right.
class AimPredictor final : public ZibSingletonScene<AimPredictor> {
public:
    enum PredictionType { Single_Frame, Per_Frame };
    enum Contact { NOTHING, BUBBLE, LEFT_WALL, RIGHT_WALL };
    static constexpr float DELTA = 0.1f;  // of the direction in which the board is met
    static constexpr float ERROR = 0.05f; // by which a contact with a wall is put higher
    static constexpr float WALL_MARGIN = 0.25f;

    PredictionType predictionType = Per_Frame;
    bool simulate = false;
    Ref<Object> aimTargetHelper, normalAimHelper, predictionObj;
    Ref<ArrowController> arrow;
    Ref<BubbleBoardView> view;
    bool isUsingAimBooster = false;

    Vec2 startPos, direction{0, 1};
    bool bubbleHit = false;

    void UpdatePrediction();
    void PerFrameSimulation();
    void DisableAssist();
    Contact CollideWith(Vec2 pos) const;
    static float GetYHit(float x, Vec2 pos, Vec2 dir) { return AimWay::GetYHit(x, pos, dir); }

    void OnStep() override;
    static void Describe(Members& members);

private:
    void ShowMarkers();
};

std::vector<IntegerType::Name> NamesOf(AimPredictor::PredictionType);

/// A dot of a marker: unseen beyond the walls.
class PredictorObj final : public Component {
public:
    Ref<Object> sprite;
    void OnStep() override;
    static void Describe(Members& members);
};

} // namespace orbrush
