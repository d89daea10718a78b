#include "tools/driver/gallery/playground.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/text.h"
#include "engine/object/component_type.h"
#include "game/board/view/arrow_controller.h"
#include "game/board/view/board_camera.h"
#include "game/board/view/bubble_board_view.h"
#include "game/board/view/canon.h"
#include "game/level/creatures/flying_bird.h"
#include "game/level/creatures/game_scene_loader.h"
#include "game/level/hud/bonus_bubble_effect.h"
#include "game/level/hud/score_board.h"
#include "game/level/level_start.h"
#include "game/progress/global_data.h"
#include "game/ui/sound/base_manager.h"

namespace orbrush {
namespace {

const ComponentName<Playground> PLAYGROUND("Playground");

constexpr float LOWEST_AIM = 0.5f; // above the cannon's mouth; a finger below leaves the aim
constexpr float SWAP_REACH = 0.45f;

/// One of every kind that a board can hold, with plain bubbles between them.
std::unique_ptr<LevelPlay> AllKinds() {
    static const std::vector<std::vector<int>> ROWS = {
        {15, 2, 2, 15, 3, 3, 15, 4, 4, 15},       {101, 2, 201, 3, 301, 3, 401, 4, 501, 5, 601},
        {102, 1, 203, 2, 204, 4, 304, 4, 405, 5}, {106, 207, 2, 308, 3, 409, 4, 555, 5, 612, 6},
        {125, 1, 1, 225, 2, 2, 325, 3, 3, 3001},  {132, 1, 233, 2, 334, 3, 435, 4, 536, 5, 3006},
        {13, 14, 1, 16, 2, 17, 3, 20, 4, 4100},   {4101, 5, 5, 27, 6, 6, 35, 1, 1, 2, 4103},
    };
    MapData mapData;
    mapData.LoadData(WriteGrid(ROWS), "all kinds");
    GlobalData::LoadLevelData();
    LevelPlay::Setup setup;
    setup.level = 11;
    setup.balls = 99;
    setup.starTargets = {500, 1000, 2000};
    setup.mapData = &mapData;
    setup.pointRules = &GlobalData::PointReward();
    setup.space = BoardCamera::FittedSpace();
    return std::make_unique<LevelPlay>(setup);
}

/// Stays when a saved file reloads the scene.
struct LastLevel {
    int level = -1;
};

} // namespace

Playground::Playground() = default;
Playground::~Playground() = default;

void Playground::Describe(Members& m) {
    Component::Describe(m);
    m.Add("level", &Playground::level);
    ORBRUSH_REQUIRED(m, Playground, view, arrow, cannon, canon, scoreBoard, bonusBubbleEffect, levelText,
                     shotsText, message);
    m.Operation("Next", &Playground::Next);
    m.Operation("Previous", &Playground::Previous);
    m.Operation("Restart", &Playground::Restart);
    m.Operation("Open", &Playground::Open);
    m.Operation("Back", &Playground::Back);
    m.Operation("Load", &Playground::Load);
    m.Operation("CallCreatures", &Playground::CallCreatures);
    m.Operation("AddShots", &Playground::AddShots);
}

void Playground::OnStarted() {
    view->Seen.Add(this, &Playground::OnBoardEvent);
    const int last = App().Service<LastLevel>().level;
    Open(last >= 0 ? last : level);
}

void Playground::Open(int newLevel) {
    LevelStart start;
    start.level = newLevel;
    start.seed = App().random.Next();
    start.space = BoardCamera::FittedSpace();
    std::unique_ptr<LevelPlay> next = newLevel == 0 ? AllKinds() : StartLevel(start);
    if (!next)
        return Tell("Level " + std::to_string(newLevel) + " can't be played: its file is missing or empty.");
    arrow->HideAim();
    view->Leave();
    play = std::move(next);
    level = App().Service<LastLevel>().level = newLevel;
    view->Show(*play);
    cannon->SetPosition(play->board.Space().cannon);
    scoreBoard->Initialize(play->Get().starTargets, 0);
    levelText->SetText("Level " + std::to_string(level));
    Tell("");
}

void Playground::Back() {
    App().scenes.Load("Gallery");
}

void Playground::Load(int bubbleId) {
    if (play)
        play->ConvertToBoostBubble(bubbleId);
}

void Playground::CallCreatures() {
    App().world.Find<FlyingBird>(true)->chance = 1;
    App().world.Find<AnimalWalk>(true)->isTest = true;
    GameSceneLoader::Instance()->SetActive(false);
    GameSceneLoader::Instance()->SetActive(true);
}

void Playground::AddShots() {
    constexpr int COUNT = 5;
    bonusBubbleEffect->ShowEffect(true, COUNT, COUNT - 1, [this] { play->AddMoreBall(1); });
}

void Playground::Tell(const std::string& text) {
    message->SetText(text);
}

void Playground::OnBoardEvent(const BoardEvent& event) {
    scoreBoard->currentScore += event.points;
    if (event.kind == BoardEvent::Victory)
        Tell("Won! Stars: " + std::to_string(play->GetStar()));
    else if (event.kind == BoardEvent::Defeat)
        Tell("No shots left");
}

void Playground::OnStep() {
    if (!play)
        return;
    ReadTouch();
    play->Frame();
    shotsText->SetText(std::to_string(play->ShotsLeft()));
}

void Playground::ReadTouch() {
    const std::vector<Touch>& touches = App().input.Touches();
    if (touches.empty())
        return;
    const Touch& touch = touches.front();
    const Vec2 at = Camera::Main()->PixelsToWorld(touch.position);
    const bool isReady = view->IsCannonReady() && play->CanShoot();
    if (touch.phase == TouchPhase::Began && !App().pointers.IsOverUi(touch.finger)) {
        if ((at - view->WaitingPosition()).Length() < SWAP_REACH) {
            if (isReady && play->SwapCannonBubbles())
                BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->ingameEffect.swap, 0.8f);
        } else {
            isAiming = true;
        }
    }
    if (!isAiming)
        return;
    const float angle = play->GetAngle(at);
    const bool canAim = isReady && at.y > play->board.Space().cannon.y + LOWEST_AIM;
    if (canAim) {
        arrow->ShowAim(*play, angle);
        canon->RotateCanon(angle);
    } else {
        arrow->HideAim();
    }
    if (touch.IsDown())
        return;
    isAiming = false;
    arrow->HideAim();
    canon->ResetCanon(0.6f);
    if (canAim && touch.phase == TouchPhase::Ended) {
        play->ShootBubble(angle, at);
        canon->Recoil();
        BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->ingameEffect.bubblethrow, 0.8f);
    }
}

} // namespace orbrush
