#include "game/level_up/level_up_button.h"

#include "game/board/level_play.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/kinds/bubble_ids.h"
#include "game/core/log.h"
#include "game/core/random.h"
#include "game/economy/unlock_manager.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/map_messages.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<LevelUpButton> LEVEL_UP_BUTTON("LevelUpButton");
} // namespace

BoostType LevelUpButton::GetBoostType(int bubbleId) {
    return bubbleId == BubbleIds::MAGIC      ? BoostType::Magic
           : bubbleId == BubbleIds::BOMB     ? BoostType::Bomb
           : bubbleId == BubbleIds::FIREBALL ? BoostType::Fireball
                                             : BoostType::Snake;
}

void LevelUpButton::OnStarted() {
    ZibButtonInteractable::OnStarted();
    ValidBoosters = {BubbleIds::BOMB, BubbleIds::MAGIC};
    for (auto [boost, bubble] :
         {std::pair(BoostType::Fireball, BubbleIds::FIREBALL), {BoostType::Snake, BubbleIds::SNAKE}})
        if (UnlockManager::Instance()->IsUnlocked(boost))
            ValidBoosters.push_back(bubble);
}

void LevelUpButton::OnStep() {
    if (!MapMessages::UsingLevelUp() || !GameplayController::HasInstance())
        return;
    GameplayController& level = *GameplayController::Instance();
    if (!level.IsGameTouchable())
        return;
    SetInteractable(false);
    const int shots = level.Play().Get().remainBubbleShoot;
    if (levelUpMinBalls == 0)
        levelUpMinBalls = std::max(shots + 1, 2);
    if (shots < levelUpMinBalls)
        level.Play().AddMoreBall(levelUpMinBalls - shots);

    LevelCannon& cannon = *level.cannon;
    if (!cannon.HasLoadedBubble() || !cannon.CanLoadBoostBubble() ||
        std::ranges::any_of(ValidBoosters, [&](int id) { return level.HasLoadedBoostBall(id); }))
        return;
    ZibLog::Dbg("Random Boost Bubble");
    cannon.LoadBoostBubble(GetBoostType(ZibRandom::pickRandom(ValidBoosters)), true);
}

} // namespace orbrush
