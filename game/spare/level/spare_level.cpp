#include "game/spare/level/spare_level.h"

#include "engine/motion/animator/animator.h"
#include "game/board/level_play.h"
#include "game/core/kinds/bubble_ids.h"
#include "game/economy/gifts/kind_names.h"
#include "game/level/boosters/boost_button.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/creatures/animals.h"
#include "game/level/gameplay_controller.h"
#include "game/level/help/new_ball_helper.h"
#include "game/level/items/event_items.h"

namespace orbrush {

void SpareLevel::IncreaseShootTrigger() {
    Level().Play().AddMoreBall(1);
    Level().cannon->ShowShotsChange(1);
}

void SpareLevel::ReduceShootTrigger() {
    if (Level().Play().Get().remainBubbleShoot > 0)
        Level().Play().AddMoreBall(-1);
    Level().cannon->ShowShotsChange(-1);
}

void SpareLevel::ConvertWaitingToBoostBubble(int bubbleId) {
    if (Level().cannon->HasWaitingBubble())
        Level().Play().board.SetBubbleColor(Level().Play().WaitingBubble(), bubbleId);
}

void SpareLevel::AddFoodEventSweets(int number) {
    Level().items->AddSpecialItemInBubble(false, number, BubbleSpecialIds::FOOD);
}

void SpareLevel::MarkBoostActive(BoostButton& button) {
    button.SetInteractable(false);
    button.RefreshMe(BoostType::None);
}

std::string SpareLevel::GetName(const AnimalItem& item) {
    return Extensions::GetName(item.me);
}

void SpareLevel::ShowLevelHelp_Stage(const NewBallHelper& helper, int stage) {
    if (const Ref<Animator> animator = helper.tutorialParent->GetBelow<Animator>())
        animator->SetInt("Tutorial_Stage", stage);
}

} // namespace orbrush
