/*
 * Passes what happens in a level on to the listeners that have joined, and counts the birds that
 * have landed. Board events arrive through the view's Seen, which OnStarted hooks up, and four of
 * their kinds become special animations. Landings come in through BirdLanded instead.
 */
#include "game/level/characters/gameplay_anim_reporter.h"

#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/economy/app_config.h"
#include "game/level/creatures/flying_bird.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/map_messages.h"

#include <algorithm>

namespace orbrush {
static const ComponentName<GameplayAnimReporter> GAMEPLAY_ANIM_REPORTER("GameplayAnimReporter");

void GameplayAnimReporter::OnStarted() {
    if (const Ref<BubbleBoardView>& view = GameplayController::Instance()->view)
        view->Seen.Add(this, &GameplayAnimReporter::OnBoardEvent);
}

// Joining again changes nothing: the listener keeps its first place and still hears each moment
// once.
void GameplayAnimReporter::Add(const Ref<IGameplayAnim>& toAdd) {
    if (std::ranges::find(animReportList, toAdd) == animReportList.end())
        animReportList.push_back(toAdd);
}

void GameplayAnimReporter::Remove(const Ref<IGameplayAnim>& toRemove) {
    std::erase(animReportList, toRemove);
}

bool GameplayAnimReporter::IsTension() const {
    const GameplayController& level = *GameplayController::Instance();
    return level.HasPlay() && level.Play().Get().remainBubbleShoot <= AppConfig::TENSION_BALLS &&
           !level.IsGameAboutToWin() && !MapMessages::UsingLevelUp();
}

void GameplayAnimReporter::BirdLanded() {
    GameplayController& level = *GameplayController::Instance();
    // Counted before it is compared, and equal just once: where 3 birds are required, the third
    // landing is the last one, and a fourth is told as false. The |= below keeps allBirdRescued
    // true even then.
    const bool isLast = ++birdLanded == level.Play().Get().requiredSquirrel;
    level.allBirdRescued |= isLast;
    Tell(&IGameplayAnim::BirdLanded, isLast);
}

void GameplayAnimReporter::OnBoardEvent(const BoardEvent& event) {
    switch (event.kind) {
    case BoardEvent::BirdFreed:
        SpecialAnim(SpecialState::BirdRescued);
        break;
    case BoardEvent::ReactHit:
    case BoardEvent::BonusBirdHit:
        SpecialAnim(SpecialState::BubbleHit);
        break;
    case BoardEvent::ReactMiss:
        SpecialAnim(SpecialState::BubbleMiss);
        break;
    default:
        break;
    }
}

} // namespace orbrush
