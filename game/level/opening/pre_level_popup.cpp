#include "game/level/opening/pre_level_popup.h"

#include "engine/draw/image.h"
#include "game/core/string_lib.h"
#include "game/economy/boost_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/events/wager/wager_event_manager.h"
#include "game/map/level_select_controller.h"
#include "game/progress/global_data.h"
#include "game/services/constants.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/zib_loading.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<PreLevelPopUp> PRE_LEVEL_POP_UP("PreLevelPopUp");
struct Notices {
    Signal<> onPlay;
};
} // namespace

void PreLevelPopUp::Describe(Members& m) {
    Component::Describe(m);
    m.Add("tween", &PreLevelPopUp::tween);
    m.Add("levelTxt", &PreLevelPopUp::levelTxt);
    m.Add("highestStars", &PreLevelPopUp::highestStars);
    m.Add("bg", &PreLevelPopUp::bg);
    m.Add("newLvlBg", &PreLevelPopUp::newLvlBg);
    m.Add("oldLvlBg", &PreLevelPopUp::oldLvlBg);
    m.Add("goal", &PreLevelPopUp::goal);
    m.Add("birdGoal", &PreLevelPopUp::birdGoal);
    m.Add("bubbleGoal", &PreLevelPopUp::bubbleGoal);
    m.Add("goalCount", &PreLevelPopUp::goalCount);
    m.Add("descriptionLevel", &PreLevelPopUp::descriptionLevel);
    m.Add("highScore", &PreLevelPopUp::highScore);
    m.Add("playButtonLayover", &PreLevelPopUp::playButtonLayover);
    m.Operation("PlayGame", &PreLevelPopUp::PlayGame);
    m.Operation("ClosePlayDialog", &PreLevelPopUp::ClosePlayDialog);
}

Signal<>& PreLevelPopUp::onPlay() {
    return App().Service<Notices>().onPlay;
}

void PreLevelPopUp::Show() {
    Initialize();
    tween->Show();
}

void PreLevelPopUp::Initialize() {
    const int level = LevelSelectController::QueuedLevel(), stars = LevelSelectController::QueuedStar();
    levelTxt->Set(TextStrings::Get(rowIds::ID_LEVEL) + (level < 10 ? " 0" : " ") + std::to_string(level));
    bg->sprite = level == UnlockManager::MaxLevelUnlocked() ? newLvlBg : oldLvlBg;
    for (size_t i = 0; i < highestStars.size(); ++i)
        highestStars[i]->SetActive(int(i) < stars);

    const LevelConfigData* config = GlobalData::GetLevelConfig(level);
    const int birds = config ? config->SquirrelBirds : 0;
    goal->sprite = birds > 0 ? birdGoal : bubbleGoal;
    goalCount->Set(birds > 0 ? std::to_string(birds) : "");
    descriptionLevel->SetActive(LevelSelectController::QueuedHighScore() > 0);
    highScore->Set(ZibStringLib::getNumberString(LevelSelectController::QueuedHighScore()));
    playButtonLayover->SetActive(false);
}

void PreLevelPopUp::PlayGame() {
    BoostManager::Instance()->CheckForValidBoost(false);
    playButtonLayover->SetActive(true);
    if (WagerEventManager::HasInstance())
        WagerEventManager::Instance()->isWagerLevel = false;
    StartRoutine(StartLevel());
    onPlay()();
}

Routine PreLevelPopUp::StartLevel() {
    co_await Seconds(START_DELAY);
    GlobalData::Level = LevelSelectController::QueuedLevel();
    ZibLoading::GoTo(Constants::Levels::GAME);
}

void PreLevelPopUp::ClosePlayDialog() {
    tween->Close();
}

void PreLevelPopUp::Clean() {
    GetObject().SetActive(false);
}

} // namespace orbrush
