#include "game/level/items/event_items.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/board/view/bubble_holder.h"
#include "game/core/kinds/bubble_ids.h"
#include "game/economy/gifts/move_me.h"
#include "game/level/boosters/booster_placer.h"
#include "game/level/boosters/level_boosters.h"
#include "game/level/gameplay_controller.h"
#include "game/level/items/item_counter.h"
#include "game/ui/sound/base_manager.h"

#include <utility>

namespace orbrush {
namespace {

const ComponentName<EventItems> EVENT_ITEMS("EventItems");

} // namespace

void EventItems::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, EventItems, flyingItem, counter);
    ORBRUSH_REQUIRED(m, EventItems, rewardParent, counters, uncounted);
}

void EventItems::OnStarted() {
    if (Level().view)
        Level().view->Seen.Add(this, &EventItems::OnBoardEvent);
    StartRoutine(PrepareCounters());
}

// --- Into bubbles

void EventItems::AddKeyEventKeys(int number) {
    AddSpecialItemInBubble(false, number, BubbleSpecialIds::KEY);
}

void EventItems::AddCollectiblebubbles(int number) {
    AddSpecialItemInBubble(false, number, BubbleSpecialIds::COLLECTIBLE);
}

void EventItems::AddCoinsInbubbles(int number) {
    AddSpecialItemInBubble(true, number, BubbleSpecialIds::COIN);
}

void EventItems::AddCandyEvent(int number) {
    AddSpecialItemInBubble(true, number, BubbleSpecialIds::CANDIES);
}

void EventItems::AddSpecialItemInBubble(bool isMaxUnlockedLvlRequired, int number, int id) {
    if (Level().GameType() == GameType::Infinte ||
        (isMaxUnlockedLvlRequired && !Level().IsPlayingMaxUnlockedLevel()))
        return;
    for (int i = 0; i < number; ++i)
        Level().boosters->placer->AddEventItemToBoard(id);
}

// --- To their counters

/// What the events have is asked before the first one can be won: a won level adds to it at once, while its
/// last things are still in the air.
Routine EventItems::PrepareCounters() {
    co_await Until([] { return Level().gameStarted; });
    for (const EventItem& each : EventItem::Joined()) {
        const std::optional<EventItem::Progress> progress = each.progress();
        if (!progress)
            continue;
        const Picture picture =
            each.picture ? each.picture() : BubbleHolder::Instance()->CollectedPicture(each.item);
        const ObjectTemplate& look = each.counter.empty() ? counter : ObjectTemplate(each.counter);
        const Ref<ItemCounter> made = look.Copy(&*counters)->GetBelow<ItemCounter>(true);
        made->Begin(*progress, picture, each.activeTime);
        shown[each.item] = made;
    }
}

void EventItems::OnBoardEvent(const BoardEvent& event) {
    if (event.kind != BoardEvent::ItemCollected || event.isHidden)
        return;
    const Vec2 from = event.bubble == NO_BUBBLE ? event.position : Level().view->PositionOf(event.bubble);
    const auto found = shown.find(event.value);
    if (found == shown.end())
        return ShowKeyRushIncreaseEffect(BubbleHolder::Instance()->CollectedPicture(event.value), from,
                                         uncounted, nullptr);
    const Ref<ItemCounter> target = found->second;
    target->Expect();
    ShowKeyRushIncreaseEffect(target->icon->sprite, from, &target->icon->GetObject(),
                              [target] { target->UpdateHUD(); });
}

void EventItems::ShowKeyRushIncreaseEffect(const Picture& sprite, Vec2 startPosition,
                                           const Ref<Object>& endPoint,
                                           std::function<void()> onMoveComplete) {
    const Ref<Object> item = flyingItem.Copy(&*rewardParent);
    item->SetPosition(startPosition);
    const Ref<MoveMe> mover = item->Get<MoveMe>();
    mover->SetPicture(sprite);
    mover->destination = endPoint;
    mover->Show(
        1,
        [this, onMoveComplete = std::move(onMoveComplete)] {
            BaseManager::Instance()->PlayHigher(BaseManager::Instance()->sfxReward.coinAdded, landed++, 0.7f);
            if (onMoveComplete)
                onMoveComplete();
        },
        false);
}

} // namespace orbrush
