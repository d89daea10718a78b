#include "game/level/hud/level_hud.h"

#include "engine/draw/image.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/draw/text.h"
#include "engine/motion/animator/clip_player.h"
#include "engine/object/component_type.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/economy/app_config.h"
#include "game/level/gameplay_controller.h"
#include "game/level/hud/score_board.h"
#include "game/progress/global_data.h"
#include "game/progress/map_messages.h"

namespace orbrush {

static const ComponentName<LevelHud> LEVEL_HUD("LevelHud");

void LevelHud::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LevelHud, scoreBoard, txtRescuedBirdCount, target);
    ORBRUSH_MEMBERS(m, LevelHud, birdTarget, bubbleTarget);
    m.Add("rescuedBirdIcon", &LevelHud::rescuedBirdIcon).Required();
    m.Add("txtLevelPopups", &LevelHud::txtLevelPopups);
    ORBRUSH_REQUIRED(m, LevelHud, txtRemainingBubble, shotsPlate);
    ORBRUSH_MEMBERS(m, LevelHud, shotsPlateSprite, fewShotsPlateSprite);
    ORBRUSH_REQUIRED(m, LevelHud, InfiniteBalls, fewShotsAlarm);
}

void LevelHud::ShowLevel() {
    Level().view->Seen.Add(this, &LevelHud::OnBoardEvent);
    const LevelPlay& play = Level().Play();
    scoreBoard->Initialize(play.Get().starTargets, 0);
    for (const Ref<Text>& label : txtLevelPopups)
        label->SetText(PlayedLevel::Now().Kind().Title(GlobalData::Level()));
    target->sprite = play.Get().requiredSquirrel > 0 ? birdTarget : bubbleTarget;
    ShowTarget();
    ShowShots();
}

void LevelHud::AddScore(int points) {
    scoreBoard->currentScore += points;
}
int LevelHud::ShownScore() const {
    return scoreBoard->currentScore;
}

void LevelHud::OnBoardEvent(const BoardEvent& event) {
    AddScore(event.points);
    if (event.kind != BoardEvent::BirdFreed)
        return;
    ++rescuedBirds; // they may be seen in another order than they were freed
    rescuedBirdIcon->Play();
}

void LevelHud::OnStep() {
    if (!Level().HasPlay())
        return;
    ShowTarget();
    ShowShots();
}

void LevelHud::ShowTarget() {
    const LevelPlay& play = Level().Play();
    const int required = play.Get().requiredSquirrel;
    const int now = required > 0 ? rescuedBirds : int(play.board.getBubbleList().size());
    if (now == std::exchange(shownTarget, now))
        return;
    txtRescuedBirdCount->SetText(required > 0 ? std::to_string(now) + "/" + std::to_string(required)
                                              : std::to_string(now));
}

void LevelHud::ShowShots() {
    const bool isEndless = MapMessages::UsingLevelUp();
    if (InfiniteBalls->IsActive() != isEndless) {
        InfiniteBalls->SetActive(isEndless);
        txtRemainingBubble->GetObject().SetActive(!isEndless);
    }
    if (Level().Play().OwesBubble())
        return;
    const int shots = Level().Play().ShotsLeft();
    const bool isFew = shots <= AppConfig::TENSION_BALLS && !isEndless && !Level().levelCleared;
    if (shots == shownShots && isFew == showsFew)
        return;
    shownShots = shots;
    showsFew = isFew;
    txtRemainingBubble->SetText(std::to_string(shots));
    txtRemainingBubble->color = isFew ? Color{1, 0.8f, 0.8f, 1} : WHITE;
    shotsPlate->sprite = isFew ? fewShotsPlateSprite : shotsPlateSprite;
    fewShotsAlarm->SetActive(isFew && shots > 0);
}

} // namespace orbrush
