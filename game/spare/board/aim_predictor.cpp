#include "game/spare/board/aim_predictor.h"

#include "game/board/level_play.h"
#include "game/board/view/arrow_controller.h"
#include "game/board/view/bubble_board_view.h"
#include "game/ui/widgets/show_if_any.h"

#include <cmath>

namespace orbrush {
namespace {

const ComponentName<AimPredictor> AIM_PREDICTOR("AimPredictor");
const ComponentName<PredictorObj> PREDICTOR_OBJ("PredictorObj");

const BoardSpace WALLS;

} // namespace

std::vector<IntegerType::Name> NamesOf(AimPredictor::PredictionType) {
    return {{"Single_Frame", AimPredictor::Single_Frame}, {"Per_Frame", AimPredictor::Per_Frame}};
}

void AimPredictor::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, AimPredictor, predictionType, simulate, aimTargetHelper, normalAimHelper,
                    predictionObj, arrow, view);
    m.Operation("UpdatePrediction", &AimPredictor::UpdatePrediction);
    m.Operation("DisableAssist", &AimPredictor::DisableAssist);
}

void AimPredictor::UpdatePrediction() {
    if (predictionType == Per_Frame)
        PerFrameSimulation();
}

void AimPredictor::PerFrameSimulation() {
    const float angle = arrow->Angle() * DEGREES;
    startPos = view->Play().board.Space().cannon;
    direction = {std::cos(angle), std::sin(angle)};
}

void AimPredictor::DisableAssist() {
    ShowIfAny(predictionObj, false);
    ShowIfAny(normalAimHelper, false);
}

AimPredictor::Contact AimPredictor::CollideWith(Vec2 pos) const {
    if (view->Play().board.MeetAnyBubble(pos, false))
        return BUBBLE;
    return pos.x < WALLS.LeftWall + WALL_MARGIN    ? LEFT_WALL
           : pos.x > WALLS.RightWall - WALL_MARGIN ? RIGHT_WALL
                                                   : NOTHING;
}

void AimPredictor::OnStep() {
    if (!simulate || !view || !view->IsShowing())
        return;
    const Contact contact = CollideWith(startPos);
    if (contact == BUBBLE) {
        bubbleHit = true;
        if (aimTargetHelper)
            aimTargetHelper->SetPosition(
                view->Play().board.GetBubbleMeetPosition(startPos, direction * DELTA));
    } else if (contact != NOTHING) {
        AimWay way{startPos, direction};
        way.Bounce(WALLS.LeftWall + WALL_MARGIN, WALLS.RightWall - WALL_MARGIN);
        startPos = way.at + Vec2{0, ERROR};
        direction = way.direction;
        if (aimTargetHelper)
            aimTargetHelper->SetPosition(startPos);
    }
    startPos += direction * float(Clock::STEP);
    ShowMarkers();
}

void AimPredictor::ShowMarkers() {
    const BubbleRef loaded = view->Play().LoadedBubble();
    if (!bubbleHit || loaded == NO_BUBBLE)
        return DisableAssist();
    const bool isBomb = view->Play().board.Get(loaded).ID == BubbleIds::BOMB;
    if (isBomb)
        ShowIfAny(predictionObj, true);
    ShowIfAny(normalAimHelper, isUsingAimBooster && !isBomb);
}

void PredictorObj::Describe(Members& m) {
    Component::Describe(m);
    m.Add("sprite", &PredictorObj::sprite);
}

void PredictorObj::OnStep() {
    const float x = GetObject().Position().x;
    ShowIfAny(sprite, x >= WALLS.LeftWall && x <= WALLS.RightWall);
}

} // namespace orbrush
