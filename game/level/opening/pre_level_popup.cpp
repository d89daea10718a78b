#include "game/level/opening/pre_level_popup.h"

#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "game/core/string_lib.h"
#include "game/economy/boost_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/level/backdrop/level_theme_manager.h"
#include "game/level/opening/crown_rush_arrow.h"
#include "game/progress/global_data.h"
#include "game/progress/gold_pin_rush_handler.h"
#include "game/progress/level_kind.h"
#include "game/progress/level_up_monitor.h"
#include "game/progress/map_messages.h"
#include "game/services/constants.h"
#include "game/text/row_ids.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/zib_loading.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "game/ui/tutorial/tutorial_overlay.h"

namespace orbrush {
namespace {
const ComponentName<PreLevelPopUp> PRE_LEVEL_POP_UP("PreLevelPopUp");

constexpr float GROWS = 0.3f, SHOWN = 2; // seconds

/// Who has closed the game in the middle of a try has not won it either.
void CheckGoldPinStreak(int level) {
    if (level == UnlockManager::MaxLevelUnlocked() && LevelUpMonitor::Instance()->GetPlayCount(level) > 0)
        GoldPinRushHandler::ResetGoldPinRush();
}

/// Gold pins bring boosters on the newest level alone. The last one stays that for ever.
bool BringsPins() {
    const int newest = UnlockManager::MaxLevelUnlocked();
    return newest >= UnlockManager::GOLD_PIN_RUSH_UNLOCK_LEVEL && MapMessages::QueuedLevel() == newest &&
           (newest < GlobalData::MAX_LEVEL || LevelUpMonitor::Instance()->GetPlayCount(newest) == 0);
}

void HideTutorial() {
    if (TutorialOverlay::Instance())
        TutorialOverlay::Instance()->Hide();
}
} // namespace

void PreLevelPopUp::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, PreLevelPopUp, tween, levelTxt);
    m.Add("highestStars", &PreLevelPopUp::highestStars);
    ORBRUSH_REQUIRED(m, PreLevelPopUp, starParent, goldPinPanel, bg);
    ORBRUSH_MEMBERS(m, PreLevelPopUp, newLvlBg, oldLvlBg);
    m.Add("goal", &PreLevelPopUp::goal).Required();
    ORBRUSH_MEMBERS(m, PreLevelPopUp, birdGoal, bubbleGoal);
    ORBRUSH_REQUIRED(m, PreLevelPopUp, goalCount, clearAll, descriptionLevel, highScore, boostersTitle,
                     firstTryButton, firstTryInfo);
    m.Add("firstTryReward", &PreLevelPopUp::firstTryReward);
    ORBRUSH_REQUIRED(m, PreLevelPopUp, tutorialButton, tutorialPosition, crownRushArrow, playButtonLayover);
    m.Operation("PlayGame", &PreLevelPopUp::PlayGame);
    m.Operation("OnFirstTry", &PreLevelPopUp::OnFirstTry);
    m.Operation("ClosePlayDialog", &PreLevelPopUp::ClosePlayDialog);
}

void PreLevelPopUp::Show() {
    Initialize();
    tween->Show([this] { CheckForTutorial(); });
}

void PreLevelPopUp::Initialize() {
    const int level = MapMessages::QueuedLevel(), stars = MapMessages::QueuedStar();
    CheckGoldPinStreak(level);
    levelTxt->Set(LevelKind().Title(level)); // from here only the map's own levels are played
    bg->sprite = level == UnlockManager::MaxLevelUnlocked() ? newLvlBg : oldLvlBg;
    for (size_t i = 0; i < highestStars.size(); ++i)
        highestStars[i]->SetActive(int(i) < stars);

    const LevelConfigData* config = GlobalData::GetLevelConfig(level);
    const int birds = config ? config->SquirrelBirds : 0;
    goal->sprite = birds > 0 ? birdGoal : bubbleGoal;
    goalCount->GetObject().SetActive(birds > 0);
    goalCount->Set(std::to_string(birds));
    clearAll->SetActive(birds == 0);
    descriptionLevel->SetActive(MapMessages::QueuedHighScore() > 0);
    highScore->Set(ZibStringLib::getNumberString(MapMessages::QueuedHighScore()));
    // ThunderBubble is the first of them that opens.
    const bool canChoose = BoostManager::Instance()->CanUse(BoostType::ThunderBubble);
    boostersTitle->Set(TextStrings::Get(canChoose ? rowIds::ID_CHOOSE_BOOSTER : rowIds::ID_BOOSTERS));
    SetFirstTryPanel(stars == 0 && level == UnlockManager::MaxLevelUnlocked() &&
                     LevelUpMonitor::Instance()->GetPlayCount(level) == 0);
    tutorialButton->GetObject().SetActive(BringsPins());
    goldPinPanel->SetActive(BringsPins());
    starParent->SetActive(!BringsPins());
    crownRushArrow->GetObject().SetActive(false);
    playButtonLayover->SetActive(false);
    LevelThemeManager::Prepare(level); // while the player reads
}

void PreLevelPopUp::CheckForTutorial() {
    if (BringsPins() && CrownRushArrow::IsGoldPinRushTutorialAtOpen() && TutorialOverlay::Instance())
        TutorialOverlay::Instance()->Show({.position = tutorialPosition->Position(),
                                           .button = tutorialButton,
                                           .text = TextStrings::Get(rowIds::ID_GOLD_PIN_MESSAGE)});
}

void PreLevelPopUp::SetFirstTryPanel(bool check) {
    std::vector<Picture> rewards;
    FirstTryRewards(rewards);
    firstTryButton->SetActive(check && !rewards.empty());
    firstTryInfo->SetActive(false);
    for (size_t i = 0; i < rewards.size(); ++i) {
        const Ref<Object> shown =
            i < firstTryInfo->ChildCount() ? &firstTryInfo->Child(i) : firstTryReward.Copy(&*firstTryInfo);
        shown->Get<Image>()->sprite = rewards[i];
    }
    for (size_t i = 0; i < firstTryInfo->ChildCount(); ++i)
        firstTryInfo->Child(i).SetActive(i < rewards.size());
}

void PreLevelPopUp::OnFirstTry() {
    firstTryInfo->SetActive(true);
    firstTryInfo->SetLocalScale({0, 0, 1});
    Tween(firstTryInfo).Scale(1, GROWS).SetEase(Ease::OutBack).SetRealTime();
    CancelDelays();
    Delay(SHOWN, [this] { firstTryInfo->SetActive(false); });
}

void PreLevelPopUp::PlayGame() {
    BoostManager::Instance()->CheckForValidBoost(false);
    playButtonLayover->SetActive(true);
    StartRoutine(StartLevel());
    onPlay();
}

Routine PreLevelPopUp::StartLevel() {
    co_await Seconds(START_DELAY);
    PlayedLevel::Open(MapMessages::QueuedLevel());
    ZibLoading::GoTo(Constants::Levels::GAME);
}

void PreLevelPopUp::ClosePlayDialog() {
    HideTutorial();
    tween->Close();
}

/// However the map is left: the hand stays nowhere.
void PreLevelPopUp::OnDisabled() {
    HideTutorial();
}

void PreLevelPopUp::Clean() {
    GetObject().SetActive(false);
}

} // namespace orbrush
