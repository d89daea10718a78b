#include "game/level/help/new_ball_helper.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/image.h"
#include "engine/motion/animator/animator.h"
#include "engine/object/component_type.h"
#include "engine/ui/touch_area.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/kinds/bubble_type.h"
#include "game/core/log.h"
#include "game/core/time_scalor.h"
#include "game/economy/sprite_loader.h"
#include "game/economy/unlock_manager.h"
#include "game/level/boosters/vertical_boost_button.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/game_scene_controller.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/global_data.h"
#include "game/text/row_ids.h"
#include "game/ui/input/small_buttons.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "game/ui/tutorial/tutorial_anim_controller.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<NewBallHelper> NEW_BALL_HELPER("NewBallHelper");

struct BubbleTexts {
    BubbleType type;
    rowIds name, help;
};
constexpr BubbleTexts TEXTS[] = {
    {BubbleType::THUNDERBALL, rowIds::ID_THUNDER_BUBBLE_NAME, rowIds::ID_THUNDER_BALL},
    {BubbleType::BLACK_STONE, rowIds::ID_BLACK_STONE_NAME, rowIds::ID_BLACK_STONE},
    {BubbleType::FROST_BUBBLE, rowIds::ID_FROST_BUBBLE_NAME, rowIds::ID_FROST_BUBBLE},
    {BubbleType::STAR_BUBBLE, rowIds::ID_STAR_BUBBLE_NAME, rowIds::ID_STAR_BUBBLE},
    {BubbleType::SKELETON_BUBBLE, rowIds::ID_SKELETON_BUBBLE_NAME, rowIds::ID_SKELETON_BUBBLE},
    {BubbleType::STONE_BUBBLE, rowIds::ID_STONE_BUBBLE_NAME, rowIds::ID_STONE_BUBBLE},
    {BubbleType::MUSHROOM, rowIds::ID_MUSHROOM_NAME, rowIds::ID_MUSHROOM},
    {BubbleType::SMILEY_BUBBLE, rowIds::ID_SMILEY_BUBBLE_NAME, rowIds::ID_SMILEY_BUBBLE},
    {BubbleType::CHAIN_BUBBLE, rowIds::ID_CHAIN_BUBBLE_NAME, rowIds::ID_CHAIN_BUBBLE},
    {BubbleType::DUAL_BUBBLE, rowIds::ID_DUAL_BUBBLE_NAME, rowIds::ID_DUAL_BUBBLE},
    {BubbleType::BLACK_HOLE, rowIds::ID_BLACK_HOLE_BUBBLE_NAME, rowIds::ID_BLACK_HOLE_BUBBLE},
};

std::string TextOf(BubbleType type, rowIds BubbleTexts::*row) {
    const auto texts = std::ranges::find(TEXTS, type, &BubbleTexts::type);
    if (texts != std::end(TEXTS))
        return TextStrings::Get((*texts).*row);
    ZibLog::Error("Unknown bubble type: " + TypeOf<BubbleType>().Format(&type));
    return "";
}

} // namespace

/// `index` picks its animation. A booster's tutorial points at the booster's button.
struct NewBallHelper::Tutorial {
    const char* name;
    int index;
    float closeDelay;
    BoostType boost = BoostType::None;
};

void NewBallHelper::Describe(Members& m) {
    Component::Describe(m);
    m.Add("content", &NewBallHelper::content).Required();
    m.Add("clearAll", &NewBallHelper::clearAll);
    ORBRUSH_REQUIRED(m, NewBallHelper, icon, BgImage, title, description, tutorialParent);
    m.Operation("CloseTutorial", &NewBallHelper::CloseTutorial);
    m.Operation("Close", &NewBallHelper::Close);
}

std::string NewBallHelper::GetBubbleName(BubbleType type) {
    return TextOf(type, &BubbleTexts::name);
}
std::string NewBallHelper::GetBubbleHelp(BubbleType type) {
    return TextOf(type, &BubbleTexts::help);
}

void NewBallHelper::OnStarted() {
    content->GetObject().SetActive(false);
    tutorialParent->SetActive(false);
}

void NewBallHelper::ShowLevelHelp(std::function<void()> callback) {
    callbackOnDestroy = std::move(callback);
    if (!Check())
        Finish();
}

/// False when there is nothing to tell.
bool NewBallHelper::Check() {
    constexpr float MIN_TUTORIAL_TIME = 2.5f;
    static constexpr Tutorial BOOSTERS[] = {{"Tutorial-Powerup-Thunder", 11, 0, BoostType::ThunderBubble},
                                            {"Tutorial-Powerup-Bomb", 2, 0, BoostType::Bomb},
                                            {"Tutorial-Powerup-Rainbow", 3, 0, BoostType::Magic},
                                            {"Tutorial-Powerup-Fireball", 7, 0, BoostType::Fireball},
                                            {"Tutorial-Powerup-Snake-Wine", 8, 0, BoostType::Snake}};
    const int level = GlobalData::Level();
    const BoostType unlocked = UnlockManager::Instance()->ToUnlockBoost(level, true);
    const auto booster = std::ranges::find(BOOSTERS, unlocked, &Tutorial::boost);
    if (level == 1)
        Play({"Tutorial-Aim", 0, MIN_TUTORIAL_TIME});
    else if (level == 4)
        Play({"Tutorial-Swap", 5, 0});
    else if (booster != std::end(BOOSTERS))
        Play(*booster);
    else if (level == UnlockManager::REBOUND_TUTORIAL_LEVEL)
        Play({"Tutorial-Rebound-Shot", 6, MIN_TUTORIAL_TIME});
    else
        return ShowNewGoal() || ShowNewBubble();
    IsSwapTutorialShown = level == 4 && isShowing;
    return isShowing;
}

/// The first level without birds tells what there is to do instead.
bool NewBallHelper::ShowNewGoal() {
    const auto isWithoutBirds = [](int level) {
        const LevelConfigData* row = GlobalData::GetLevelConfig(level);
        return row && row->SquirrelBirds == 0;
    };
    int first = 1;
    while (first < GlobalData::Level() && !isWithoutBirds(first))
        ++first;
    if (first < GlobalData::Level() || !isWithoutBirds(first))
        return false;
    Introduce(clearAll, true, TextStrings::Get(rowIds::ID_GOAL),
              TextStrings::Get(rowIds::ID_CLEAR_ALL_BUBBLES));
    return true;
}

bool NewBallHelper::ShowNewBubble() {
    const std::vector<UnlockManager::NewBall>& all = UnlockManager::Instance()->newBalls;
    const auto found = std::ranges::find(all, GlobalData::Level(), &UnlockManager::NewBall::level);
    if (found == all.end())
        return false;
    const BubbleType type = found->type;
    Introduce(SpriteLoader::Instance()->GetBubbleSprite(type),
              type == BubbleType::STAR_BUBBLE || type == BubbleType::CHAIN_BUBBLE ||
                  type == BubbleType::DUAL_BUBBLE,
              TextStrings::Get(rowIds::ID_NEW_BALL),
              TextStrings::GetFmt(rowIds::ID_NAME_AND_TEXT, GetBubbleName(type), GetBubbleHelp(type)));
    return true;
}

void NewBallHelper::Introduce(const Picture& picture, bool isInLight, const std::string& name,
                              const std::string& help) {
    icon->sprite = picture;
    BgImage->GetObject().SetActive(isInLight);
    title->Set(name);
    description->Set(help);
    Pause();
    content->GetObject().SetActive(true);
    content->Show();
}

void NewBallHelper::Play(const Tutorial& tutorial) {
    shownTutorial = PopUpAssetLoader::GetTutorialPopUp(tutorial.name).Copy(&*tutorialParent);
    if (!shownTutorial)
        return; // the log tells; the level goes on without it
    Pause();
    tutorialParent->SetActive(true);
    if (tutorial.boost != BoostType::None)
        PointAt(tutorial.boost);
    else if (std::string_view(tutorial.name) == "Tutorial-Swap")
        pointedAt = &GameplayController::Instance()->cannon->swapBubbleArea->GetObject();
    MovePointer();
    if (const Ref<ButtonEventBinder> binder = shownTutorial->GetBelow<ButtonEventBinder>(true))
        binder->BindEvent([this] { GoOn(); }, tutorial.closeDelay);
    const Ref<Animator> animator = shownTutorial->GetBelow<Animator>(true);
    if (animator) {
        animator->SetInt("Tutorial_Index", tutorial.index);
        animator->SetBool("Play_Tutorial", true);
    }
    shownTutorial->Get<PlaneTweener>()->Show();
}

/// A press on the booster ends the lesson and does what it always does, before the level's own gifts are
/// loaded.
void NewBallHelper::PointAt(BoostType boost) {
    GameSceneController& scene = *GameSceneController::Instance();
    scene.UnlockedBoosterPosition(boost, &*tutorialParent); // opens the bag
    pointedAt = scene.GetBoostButtonRectTransform(boost);
    scene.boosterBag->closeButton->SetActive(false); // the back key must not shut the bag under the hand
    const Ref<ZibButtonInteractable> booster = pointedAt->Get<ZibButtonInteractable>();
    shownTutorial->Find("Pointer/Booster")->Get<ZibButtonInteractable>()->AddOnClick([this, booster] {
        pressAtEnd = booster;
        CloseTutorial();
    });
}

/// It moves when the window gets another shape.
void NewBallHelper::MovePointer() {
    if (isShowing && pointedAt)
        shownTutorial->Find("Pointer")->SetPosition(
            Vec3(pointedAt->ToWorld(pointedAt->LocalRect().Center())));
}

/// The swap lesson ends when the player has done it.
void NewBallHelper::OnStep() {
    MovePointer();
    if (!IsSwapTutorialShown)
        return;
    for (const Touch& touch : App().input.Touches())
        if (touch.phase == TouchPhase::Ended &&
            GameplayController::Instance()->cannon->CheckSwap(
                TouchArea::At(Camera::Main()->PixelsToWorld(touch.position)))) {
            IsSwapTutorialShown = false;
            return CloseTutorial();
        }
}

/// Who has learned to aim learns to call a shot off, too.
void NewBallHelper::GoOn() {
    const Ref<TutorialAnimController> lessons = shownTutorial->Get<TutorialAnimController>();
    if (!lessons || std::exchange(isSecondLesson, true))
        return CloseTutorial();
    lessons->ChangedTutorial();
}

void NewBallHelper::CloseTutorial() {
    if (!isShowing)
        return;
    if (shownTutorial)
        shownTutorial->Get<PlaneTweener>()->Close([self = Ref<NewBallHelper>(this)] {
            if (self)
                self->tutorialParent->SetActive(false);
        });
    GameSceneController::Instance()->boosterBag->Fold(); // which a booster's lesson has opened
    Finish();
}

void NewBallHelper::Close() {
    if (!isShowing)
        return;
    content->CloseDisable();
    Finish();
}

void NewBallHelper::Pause() {
    if (std::exchange(isShowing, true))
        return;
    GameplayController::Instance()->LockTouch(TouchLock::Help);
    TimeScalor::Instance()->StopTime();
}

void NewBallHelper::Resume() {
    if (!std::exchange(isShowing, false))
        return;
    if (TimeScalor::HasInstance())
        TimeScalor::Instance()->StartTime();
    if (GameplayController::HasInstance())
        GameplayController::Instance()->UnlockTouch(TouchLock::Help);
}

void NewBallHelper::Finish() {
    Resume();
    if (const Ref<ZibButtonInteractable> press = std::exchange(pressAtEnd, {}))
        press->FireClick();
    if (const std::function<void()> call = std::exchange(callbackOnDestroy, nullptr))
        call();
}

} // namespace orbrush
