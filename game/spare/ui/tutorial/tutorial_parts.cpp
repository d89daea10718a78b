#include "game/spare/ui/tutorial/tutorial_parts.h"

#include "engine/app/application.h"
#include "engine/motion/animator/animator.h"
#include "engine/object/component_type.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <cmath>

namespace orbrush {
namespace {

const ComponentName<TutorialPostionSetter> POSITION_SETTER("TutorialPostionSetter");
const ComponentName<TutorialOverlayPositioner> OVERLAY_POSITIONER("TutorialOverlayPositioner");
const ComponentName<PointingHand> POINTING_HAND("PointingHand");
const ComponentName<TutorialAnimController> ANIM_CONTROLLER("TutorialAnimController");

constexpr float SAME_PLACE = 1e-5f;
constexpr int CANCEL_LESSON = 10;

struct LastPlace {
    Vec3 position;
};

} // namespace

// --- TutorialPostionSetter, TutorialOverlayPositioner

void TutorialPostionSetter::Describe(Members& members) {
    Component::Describe(members);
    members.Add("newPos", &TutorialPostionSetter::newPos);
}

void TutorialPostionSetter::OnStep() {
    const Vec3 place = newPos->Position();
    if ((place - GetObject().Position()).Length() >= SAME_PLACE)
        GetObject().SetPosition(place);
}

void TutorialOverlayPositioner::Describe(Members& members) {
    Component::Describe(members);
    members.Add("winePower", &TutorialOverlayPositioner::winePower);
}

Vec3& TutorialOverlayPositioner::position() {
    return App().Service<LastPlace>().position;
}

// --- PointingHand

void PointingHand::Describe(Members& members) {
    Component::Describe(members);
    members.Add("center", &PointingHand::center);
}

void PointingHand::Set(float angle, float radius) {
    StartRoutine(Place(angle, radius));
}

Routine PointingHand::Place(float angle, float radius) {
    co_await EndOfFrame();
    co_await EndOfFrame();
    const Vec2 middle = center->Position().XY();
    const Vec2 way = Vec2{std::cos(angle * DEGREES), std::sin(angle * DEGREES)} * radius;
    GetObject().SetPosition(Vec3(middle + way, GetObject().Position().z));
    if (radius != 0)
        GetObject().SetUp(-way);
}

// --- TutorialAnimController

void TutorialAnimController::Describe(Members& members) {
    Component::Describe(members);
    members.Add("animCtrl", &TutorialAnimController::animCtrl);
    members.Add("headerTxt", &TutorialAnimController::headerTxt);
    members.Add("descriptionTxt", &TutorialAnimController::descriptionTxt);
    members.Operation("ChangedTutorial", &TutorialAnimController::ChangedTutorial);
}

void TutorialAnimController::ChangedTutorial() {
    StartRoutine(ShowCancelLesson());
}

Routine TutorialAnimController::ShowCancelLesson() {
    co_await NextFrame();
    animCtrl->SetBool(AnimPlayBool, false);
    headerTxt->Set(TextStrings::Get(rowIds::ID_CANCEL_AIM_TITLE));
    descriptionTxt->Set(TextStrings::Get(rowIds::ID_CANCEL_AIM_DESCRIPTION));
    co_await NextFrame();
    animCtrl->SetInt(AnimTutorialIndex, CANCEL_LESSON);
    animCtrl->SetBool(AnimPlayBool, true);
}

} // namespace orbrush
