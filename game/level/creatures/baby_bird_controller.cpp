/*
 * Carries a freed bird from its cage to its end as a state machine: ChangeState runs the entry
 * action of a state, and delays, finished tweens and finished animations lead to the next one.
 * InitializeForLevel has to come before OnStarted, since it supplies the skeleton and picks the
 * type that decides the flight. A landing bird then idles and walks by turns in OnStep until the
 * level ends, while the other two types are destroyed after their flight. Endings that arrive in
 * the air wait in nextState until the landing animation is over.
 */
#include "game/level/creatures/baby_bird_controller.h"

#include "engine/app/application.h"
#include "engine/motion/path.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "game/core/random.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/characters/level_character_manager.h"
#include "game/level/creatures/baby_birds.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/global_data.h"
#include "game/ui/layout/ui_lib.h"
#include "game/ui/popup/tween_me_non_ui.h"
#include "game/ui/tweens/waypoint_tween.h"
#include "game/ui/widgets/anim_name.h"
#include "game/ui/widgets/speech_bubble.h"

#include <cmath>
#include <utility>

namespace orbrush {
namespace {

using namespace AnimName;
using State = RescuedBirdState;

const ComponentName<BabyBirdController> BABY_BIRD_CONTROLLER("BabyBirdController");

constexpr float IN_CAGE = 0.5f, BEFORE_LANDING = 0.16f;
constexpr float WALK_SPEED = 1.0f / 3;
constexpr int LANDED_ORDER = 15;

// Rounds the draw to hundredths: 3.14159 becomes 314.159, then 314, then 3.14.
float RoundedDraw(float from, float to) {
    return std::nearbyint(App().random.Range(from, to) * 100) / 100;
}

void TellLanded() {
    if (GameplayAnimReporter::HasInstance())
        GameplayAnimReporter::Instance()->BirdLanded();
}

} // namespace

EnumNames NamesOf(FaceDirection) {
    return {{"NONE", 0}, {"LEFT", 1}, {"RIGHT", 2}};
}

void BabyBirdController::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, BabyBirdController, hitText, speechBubble);
    ORBRUSH_REQUIRED(m, BabyBirdController, landingAreas, flyAwayBirdScreenOutPoint);
    ORBRUSH_MEMBERS(m, BabyBirdController, walkArea, walkAreaExtended, minimumWalkDistance, flyCurve,
                    manipulateVec, attackingBirdPositionShift);
}

void BabyBirdController::InitializeForLevel(const Ref<BabyBirdItem>& child) {
    child->GetObject().SetParent(&GetObject(), false);
    skeletalAnim = child->skeleton;
    flipStyle = child->faceFlyDirection;
    // The dragon level is asked first, so there even a bird marked flyAwayBird attacks.
    babybirdType = GlobalData::IsDragonLevel() ? BabyBirdType::Attacking_Bird
                   : child->flyAwayBird        ? BabyBirdType::Fly_Away_Bird
                                               : BabyBirdType::Landing_Bird;
    if (babybirdType == BabyBirdType::Attacking_Bird)
        child->GetObject().SetLocalPosition(attackingBirdPositionShift);
    child->GetObject().SetActive(true);
}

void BabyBirdController::OnStarted() {
    skeletalAnim->Completed.Add(this, &BabyBirdController::AnimationCompleted);
    ChangeState(State::Release);
}

void BabyBirdController::OnDisabled() {
    // The pending delays and tweens call back into this bird, so both have to go when it is
    // switched off.
    CancelDelays();
    App().tweens.Cancel(GetObject());
}

void BabyBirdController::OnDestroyed() {
    if (GameplayAnimReporter::HasInstance())
        GameplayAnimReporter::Instance()->Remove(this);
}

// Two calls give two different lengths for landing and attacking birds. Whoever has to time
// something against a flight must keep the value, as OnFlying does.
float BabyBirdController::FlyDuration() const {
    switch (babybirdType) {
    case BabyBirdType::Landing_Bird:
        return RoundedDraw(2, 4.5f);
    case BabyBirdType::Fly_Away_Bird:
        return 2;
    case BabyBirdType::Attacking_Bird:
        return RoundedDraw(1.8f, 2.2f);
    }
    return 0;
}

// --- States

State BabyBirdController::IdleOrWalk() {
    return App().random.Unit() < 0.6f ? State::Idle : State::Walk;
}

void BabyBirdController::ChangeState(State newState) {
    const bool cheersOn = newState == State::Happy && currentState == State::Happy;
    // AnimationCompleted returns to prevState after the cheer. Were Happy stored here when a cheer
    // follows a cheer, the bird would go from Happy to Happy without end.
    prevState = cheersOn ? State::Idle : currentState;
    switch (newState) {
    case State::Release:
        OnReleaseFromCage();
        break;
    case State::Flying:
        OnFlying();
        break;
    case State::Landed:
        OnLanded();
        break;
    case State::Idle:
        OnIdle();
        break;
    case State::Walk:
        OnWalk();
        break;
    case State::Happy:
        PlayAnim(BirdAnimation::Happy_Rescued, false);
        break;
    case State::Continue:
        PlayAnim(BirdAnimation::Gameover, true);
        break;
    case State::GameEnd:
        // Win and GameOver both end in this state; levelCleared alone decides which animation
        // follows. Without a controller it counts as lost.
        OnGameEnd(GameplayController::HasInstance() && GameplayController::Instance()->levelCleared);
        break;
    default:
        break;
    }
    // Set only after the entry action, so the action still sees the old state. An action must not
    // call ChangeState directly, because this line would then overwrite the inner state; the
    // actions here do it through delays and callbacks.
    currentState = newState;
}

void BabyBirdController::OnReleaseFromCage() {
    // Only a landing bird registers, as it alone stays to take part in what the reporter passes
    // on.
    if (babybirdType == BabyBirdType::Landing_Bird && GameplayAnimReporter::HasInstance())
        GameplayAnimReporter::Instance()->Add(this);
    Delay(IN_CAGE, [this] { ChangeState(State::Flying); });
}

void BabyBirdController::OnIdle() {
    PlayAnim(BirdAnimation::Idle[App().random.Range(0, 2)], true);
    idleDuration = App().random.Range(2.0f, 6.0f);
}

void BabyBirdController::OnWalk() {
    const bool isTall = ZibUILib::ScreenAspectRatio() == ZibUILib::MORE_IPHONE || ZibUILib::IsIphoneX();
    const Rect& area = isTall ? walkAreaExtended : walkArea;
    const auto draw = [this](float lowest, float length) {
        // In spite of its name minimumWalkDistance is a margin inside the area, not a distance
        // from the bird. For y, a lowest of 0, a length of 2 and a margin of 0.25 give 0.25 to
        // 1.75. The area has to be at least two margins long.
        return lowest + App().random.Range(minimumWalkDistance, length - minimumWalkDistance);
    };
    const float x = draw(area.x, area.width) + minimumWalkDistance, y = draw(area.y, area.height);
    newLocation = {x, y, y}; // who stands lower is nearer
    FlipForTarget({x, y});
    PlayAnim(BirdAnimation::Walk, true);
}

void BabyBirdController::OnGameEnd(bool win) {
    skeletalAnim->PlayNext(win ? BirdAnimation::Win : BirdAnimation::Gameover, true,
                           App().random.Range(1.0f, 2.0f));
}

void BabyBirdController::OnStep() {
    if (isFinalBirdLanded)
        return;
    const float seconds = App().clock.GameStep();
    if (currentState == State::Idle) {
        idleCounter += seconds;
        if (idleCounter > idleDuration) {
            idleCounter = 0;
            ChangeState(State::Walk);
        }
    } else if (currentState == State::Walk) {
        // The z of a landed bird equals its y, so depth counts in the length: one unit straight up
        // measures about 1.41 and takes some 4.2 seconds rather than 3.
        const Vec3 place = GetObject().LocalPosition(), way = newLocation - place;
        const float left = way.Length(), step = seconds * WALK_SPEED;
        // The last step puts the bird exactly on its goal. That prevents overshooting, and also a
        // division by zero when it already stands there.
        GetObject().SetLocalPosition(left <= step ? newLocation : place + way * (step / left));
        if (left <= step)
            ChangeState(State::Idle);
    }
}

// --- What happens in the level

void BabyBirdController::Normal() {
    if (currentState > State::Landed)
        ChangeState(IdleOrWalk());
}

/// One that still flies does it when it has landed.
void BabyBirdController::ReactTo(State ending) {
    // Relies on the numeric order of the states: Landed (4) and whatever follows react at once,
    // while InCage to Flying (1 to 3) only leave a note in nextState.
    if (currentState > State::Flying)
        ChangeState(ending);
    else
        nextState = ending;
}

void BabyBirdController::Special(SpecialState specialState) {
    if (specialState == SpecialState::BirdRescued &&
        (currentState == State::Idle || currentState == State::Walk))
        ChangeState(State::Happy);
}

// --- Flight

Vec2 BabyBirdController::DragonPoint(size_t index) {
    // The indices 0 to 2 are used, so dragonPath needs at least three points; at() throws if one
    // is absent.
    return LevelCharacterManager::Instance()->dragonPath.at(index)->Position().XY();
}

Vec2 BabyBirdController::GetTarget() const {
    switch (babybirdType) {
    case BabyBirdType::Landing_Bird: {
        Vec2 corners[4];
        ZibRandom::pickRandom(landingAreas)->WorldCorners(corners);
        // Corners 0 and 2 give the span in x, corners 0 and 1 the span in y, which fits a
        // rectangle that is not rotated.
        return {App().random.Range(corners[0].x, corners[2].x),
                App().random.Range(corners[0].y, corners[1].y)};
    }
    case BabyBirdType::Fly_Away_Bird:
        return ZibRandom::pickRandom(flyAwayBirdScreenOutPoint)->Position().XY();
    case BabyBirdType::Attacking_Bird:
        return DragonPoint(0);
    }
    return {};
}

void BabyBirdController::FlyMe(Vec2 target, float flyTime, Vec2 manipulate, const Curve& ease,
                               std::function<void()> onComplete) {
    FlipForTarget(target);
    // The bend comes from one control point alone. With manipulate at zero all points lie on the
    // line to the target, and the flight is straight.
    const Path way = Path::Bezier(GetObject().Position(), target + manipulate, target, target);
    Tween(this).Move(way, flyTime).SetEase(ease).OnComplete(std::move(onComplete));
}

void BabyBirdController::OnFlying() {
    PlayAnim(BirdAnimation::Flying, true);
    const Vec2 target = GetTarget();
    const float seconds = FlyDuration();
    if (babybirdType == BabyBirdType::Attacking_Bird)
        return FlyMe(target, seconds, manipulateVec, flyCurve, [this] { StrikeDragon(); });

    Vec2 bend;
    if (babybirdType == BabyBirdType::Landing_Bird) {
        bend = ZibRandom::pickRandom(Vec2{-1, 0}, Vec2{0, 1}, Vec2{0, 0}) * App().random.Range(1.0f, 3.0f);
    } else {
        const bool isRight = target.x > GetObject().Position().x;
        // The pull goes against the direction of flight: for a target on the right and a draw of 3
        // the bend is {-3, -3}.
        bend = Vec2{isRight ? -1.0f : 1.0f, -1} * App().random.Range(1.0f, 5.0f);
        // A bird that flies away never comes down in the level, so it is reported at take-off, and
        // OnLanded does not report it again.
        TellLanded();
    }
    FlyMe(target, seconds, bend, Curve(Ease::InBack, 0.3f), [this] { ChangeState(State::Landed); });
    // A flight of 2 seconds starts the transition after 1.84. The end of this animation, not the
    // end of the flight, is what leads a landing bird on to Idle or Walk.
    Delay(seconds - BEFORE_LANDING, [this] { PlayAnim(BirdAnimation::Transition, false); });
}

void BabyBirdController::OnLanded() {
    skeletalAnim->order = LANDED_ORDER;
    switch (babybirdType) {
    case BabyBirdType::Attacking_Bird:
        ShowHit();
        return TellLanded();
    case BabyBirdType::Fly_Away_Bird:
        return GetObject().Destroy(1);
    case BabyBirdType::Landing_Bird:
        const Vec3 place = GetObject().LocalPosition();
        GetObject().SetLocalPosition({place.x, place.y, place.y});
        return TellLanded();
    }
}

void BabyBirdController::StrikeDragon() {
    constexpr float TURN_TIME = 0.45f, BEFORE_ATTACK = 0.35f, BEFORE_END = 0.55f;
    constexpr int BEHIND_DRAGON = 2;
    // This draw is separate from the one for the path below: the attack starts after 0.63 to 0.77
    // seconds, while the path takes 1.8 to 2.2.
    Delay(FlyDuration() * BEFORE_ATTACK, [this] { PlayAnim(AttackingBirdAnimation::Attack, false); });
    Tween(this).Rotate(GetObject().LocalAngles().z - 180, TURN_TIME);
    GetObject().GetOrAdd<_TweenPosition>().Tween(
        {GetObject().Position(), GetSecondTarget(), GetThirdTarget()}, false, FlyDuration(),
        [this](int point) {
            // Landed means "has struck" for this type: the state shows the hit and reports the
            // bird while the tween is still running.
            if (point == BEHIND_DRAGON)
                ChangeState(State::Landed);
        },
        [this] { GetObject().Destroy(BEFORE_END); });
}

/// It stays where the dragon was struck, while the bird flies on.
void BabyBirdController::ShowHit() {
    constexpr float SEEN = 0.75f;
    if (!hitText)
        return;
    Object& text = hitText->GetObject();
    // The text moves up to the bird's parent, or it would be destroyed together with the bird.
    text.SetParent(GetObject().GetParent(), false);
    text.SetPosition(GetSecondTarget());
    text.SetActive(true);
    hitText->Show();
    // The delay belongs to the text, so it does not depend on the bird. With a closeTime of 0.3
    // the text closes after 0.75 seconds and is destroyed after 1.15.
    hitText->Delay(SEEN, [text = hitText] { text->CloseDisable(); });
    text.Destroy(SEEN + hitText->closeTime + 0.1f);
}

// --- Looks

void BabyBirdController::FlipForTarget(Vec2 point) {
    if (flipStyle == FaceDirection::NONE)
        return;
    // Mirrored means that the target lies on the side away from which the bird is drawn: one drawn
    // facing right turns by 180 degrees for a target on its left.
    const bool isMirrored = flipStyle == FaceDirection::RIGHT ? point.x < GetObject().LocalPosition().x
                                                              : point.x > GetObject().Position().x;
    Vec3 angles = GetObject().LocalAngles();
    angles.y = isMirrored ? 180.0f : 0.0f;
    GetObject().SetLocalAngles(angles);
}

bool BabyBirdController::PlayAnim(const std::string& name, bool loop) {
    if (!skeletalAnim->HasAnimation(name))
        return false;
    // Remembered only for an animation the skeleton has, since AnimationCompleted ignores every
    // other name, such as that of one replaced before its end.
    lastPlayedAnimation = name;
    return skeletalAnim->Play(name, loop);
}

void BabyBirdController::AnimationCompleted(const std::string& name) {
    if (name != lastPlayedAnimation)
        return;
    if (name == BirdAnimation::Happy_Rescued)
        return ChangeState(prevState);
    if (name != BirdAnimation::Transition)
        return;
    State next = nextState;
    // nextState starts as Release (2) and is None (0) after use, both below Landed (4). A noted
    // Continue (9) or GameEnd (10) is above it and is taken as it is.
    if (next < currentState) { // nothing has happened meanwhile
        if (App().random.Unit() < 0.25f)
            if (const Ref<Object> bubble = speechBubble.Copy(&GetObject()))
                bubble->Get<SpeechBubble>()->Show();
        next = isFinalBirdLanded ? State::GameEnd : IdleOrWalk();
    }
    ChangeState(next);
    nextState = State::None;
}

} // namespace orbrush
