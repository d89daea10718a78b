/*
 * Lets a baby bird sail down to its landing place and then show how the level is going. Fall
 * starts the flight, whose end plays the landing animation and tells the reporter; only when that
 * animation is over does hasLanded become true. Moods the reporter sends before then are kept and
 * played afterwards.
 */
#include "game/level/creatures/captured_baby_item.h"

#include "engine/app/application.h"
#include "engine/motion/path.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "game/core/random.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/ui/widgets/anim_name.h"

namespace orbrush {

using namespace AnimName;

static const ComponentName<CapturedBabyItem> CAPTURED_BABY_ITEM("CapturedBabyItem");

void CapturedBabyItem::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, CapturedBabyItem, landingAreas, spineAnimation);
    ORBRUSH_MEMBERS(m, CapturedBabyItem, FlyDuration, FlyCurve);
}

void CapturedBabyItem::OnCreated() {
    // Each baby plays at a slightly different speed, so a group does not move in step.
    TimeScale = App().random.Range(0.8f, 1.0f);
    mood = BabyAnimation::Idle;
}

void CapturedBabyItem::OnStarted() {
    spineAnimation->Completed.Add(this, &CapturedBabyItem::AnimationCompleted);
    GameplayAnimReporter::Instance()->Add(this);
}

void CapturedBabyItem::OnDestroyed() {
    if (GameplayAnimReporter::HasInstance())
        GameplayAnimReporter::Instance()->Remove(this);
}

void CapturedBabyItem::Play(const std::string& animation, bool loop) {
    // A repeated request does not restart a running animation, and the name is stored only if the
    // skeleton accepted it.
    if (CurrentAnimationState != animation && spineAnimation->Play(animation, loop, TimeScale))
        CurrentAnimationState = animation;
}

void CapturedBabyItem::Fall(int babyCounter) {
    constexpr float ROW_HEIGHT = 0.08f; // from one that stands behind another
    Play(BabyAnimation::Fall, true);
    const Vec2 area = landingAreas.at(0)->Position().XY();
    // Each baby lands 0.08 higher than the one before: number 3 stands 0.24 above the area's
    // position, shifted sideways at random.
    const Vec2 target = area + Vec2{App().random.Range(-0.3f, 0.4f), float(babyCounter) * ROW_HEIGHT};
    const Vec2 bend =
        ZibRandom::pickRandom(Vec2{-1, 0}, Vec2{0, 1}, Vec2{0, 0}) * App().random.Range(0.5f, 1.2f);
    const Path way = Path::Bezier(GetObject().Position(), target + bend, target, target);
    Tween(this).Move(way, FlyDuration).SetEase(FlyCurve).OnComplete([this, target, babyCounter] {
        Play(BabyAnimation::Land, false);
        GameplayAnimReporter::Instance()->BirdLanded();
        // The counter also becomes the depth, so number 3 gets a z of 3 and later babies stand
        // behind earlier ones.
        GetObject().SetPosition({target.x, target.y, float(babyCounter)});
    });
}

/// In the air it has enough to do: it shows later how it feels.
void CapturedBabyItem::Feel(const std::string& animation) {
    mood = animation;
    if (hasLanded)
        Play(mood, true);
}

void CapturedBabyItem::Normal() {
    Feel(BabyAnimation::Idle);
}
void CapturedBabyItem::Lose() {
    Feel(BabyAnimation::Continue);
}
void CapturedBabyItem::Win() {
    Feel(BabyAnimation::Happy);
}

void CapturedBabyItem::AnimationCompleted(const std::string& animation) {
    // Only the end of the landing counts. A Win during the fall has set mood to Happy, and that is
    // what plays now.
    if (animation != BabyAnimation::Land)
        return;
    hasLanded = true;
    Play(mood, true);
}

} // namespace orbrush
